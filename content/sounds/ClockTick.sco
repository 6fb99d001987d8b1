; The clock counts the last five seconds.
; family warning

;          start  length  dB   hertz  ring  hard
i "wood"   0      0.14    -9   1175   0.1   0.5
i "metal"  0      0.195   -18  2350   0.13  0.4
i "wood"   0.06   0.06    -18  880    0.04  0.5
