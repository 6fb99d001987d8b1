; A lever is pulled behind the scenes, and the lamps begin to hum.
; family special

;          start  length  dB   hertz  ring  hard  glide
i "creak"  0      0.4     -14  36     0.2   0.4   90
i "wood"   0.44   0.2     -7   196    0.12  0.8
i "metal"  0.45   0.35    -14  392    0.25  0.7
i "reed"   0.48   1       -15  98     0.3   0.3   147
i "reed"   0.48   1       -18  147    0.35  0.3   220
