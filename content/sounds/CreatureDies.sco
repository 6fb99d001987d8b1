; Paper is crumpled, by another hand each time.
; family effect
; takes 4

;            start  length              dB   hertz               ring                   hard                glide
i "skin"     0      0.12                -13  [150+$TAKE.*22]     0.08                   0.3                 [104+$TAKE.*14]
i "crumple"  0      [0.3-$TAKE.*0.03]   -7   [2250+$TAKE.*430]   [0.034-$TAKE.*0.004]   [100+$TAKE.*14]     [1150+$TAKE.*230]
i "air"      0      [0.27-$TAKE.*0.02]  -19  [1350+$TAKE.*170]   0.02                   0.1                 [560+$TAKE.*90]
