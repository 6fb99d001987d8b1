; A hammer on a boiler.
; family blow
; takes 3

;          start  length  dB   hertz             ring  hard
i "metal"  0      0.3     -7   [529+$TAKE.*31]   0.2   0.9
i "metal"  0      0.21    -13  [1293+$TAKE.*77]  0.14  0.7
i "skin"   0      0.105   -14  [123+$TAKE.*7]    0.07  0.5
