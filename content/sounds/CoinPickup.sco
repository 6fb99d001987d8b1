; A coin drops on another.
; family pickup
; takes 3

;          start  length  dB   hertz              ring  hard
i "metal"  0      0.105   -11  [1976+$TAKE.*120]  0.07  0.6
i "metal"  0.055  0.39    -8   [2637+$TAKE.*160]  0.26  0.5
