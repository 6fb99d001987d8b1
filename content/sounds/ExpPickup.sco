; A glass bead.
; family pickup
; takes 3

;          start  length  dB   hertz                           ring  hard
i "glass"  0      0.21    -8   [1760+$TAKE.*(203+$TAKE.*118)]  0.14  0.25
i "drop"   0      0.06    -17  [880+$TAKE.*(101+$TAKE.*59)]    0.04  0.3
