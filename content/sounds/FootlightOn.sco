; A switch, and the glass of the lamp.
; family effect
; takes 3

;          start  length  dB   hertz               ring  hard
i "tick"   0      0.05    -8   [1900+$TAKE.*150]   0.03  0.8
i "wood"   0      0.08    -11  [620+$TAKE.*45]     0.05  0.9
i "glass"  0.012  0.3     -13  [1319+$TAKE.*165]   0.18  0.7
