; The bell of the machine, and coins into the tray.
; family jingle

;            start        length  dB   hertz  ring  hard
{ 4 N
i "metal"    [$N.*0.085]  0.45    -13  1568   0.3   0.6
}
i "marimba"  0            0.6     -9   523    0.4   0.6
i "marimba"  0.085        0.6     -9   659    0.4   0.6
i "marimba"  0.17         0.6     -9   784    0.4   0.6
i "marimba"  0.255        1.2     -7   1047   0.8   0.6
i "chain"    0.35         0.9     -15  3300   0.16  26
