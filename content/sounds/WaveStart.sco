; Three beats with a stick on the boards.
; family jingle

;         start       length  dB            hertz  ring             hard
{ 3 N
i "wood"  [$N.*0.26]  0.24    [-9+$N.*1.5]  294    0.16             0.65
i "skin"  [$N.*0.26]  0.6     [-10+$N.*2]   110    [0.18+$N.*0.12]  0.4
}
