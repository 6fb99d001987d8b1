; The clock counts the last five seconds.
; family warning

;          start  length  dB   hertz  ring  hard
i "wood"   0      0.09    -7   1175   0.06  0.6
i "metal"  0      0.195   -20  2350   0.13  0.4
i "wood"   0.06   0.06    -18  880    0.04  0.5
