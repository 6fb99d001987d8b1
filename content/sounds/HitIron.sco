; A hammer on a boiler.
; family blow

;          start  length  dB   hertz  ring  hard
i "metal"  0      0.3     -7   560    0.2   0.9
i "metal"  0      0.21    -13  1370   0.14  0.7
i "skin"   0      0.105   -14  130    0.07  0.5
