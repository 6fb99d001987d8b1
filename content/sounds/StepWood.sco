; A step on planks, with water below them.
; family step
; takes 3

;         start  length  dB   hertz            ring  hard
i "wood"  0      0.18    -6   [165+$TAKE.*17]  0.12  0.35
i "wood"  0.03   0.105   -14  [270-$TAKE.*20]  0.07  0.3
i "tick"  0      0.06    -22  1200             0.04  0.2
