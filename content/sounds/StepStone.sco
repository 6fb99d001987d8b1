; A step on wet stone.
; family step
; takes 3

;         start  length  dB   hertz              ring  hard
i "wood"  0      0.075   -8   [300+$TAKE.*35]    0.05  0.4
i "skin"  0      0.09    -13  [120+$TAKE.*8]     0.06  0.2
i "tick"  0.004  0.105   -14  [2300+$TAKE.*300]  0.07  0.1
i "drop"  0.025  0.045   -27  [1300+$TAKE.*260]  0.03  0.5
