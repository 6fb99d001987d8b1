; The helmet drops back into its collar, and a screw catches.
; family effect

;            start  length  dB   hertz  ring   hard  glide
i "metal"    0      0.4     -8   196    0.25   0.6
i "skin"     0      0.2     -12  98     0.12   0.5
i "metal"    0.11   0.15    -15  311    0.1    0.7
i "throat"   0.16   0.22    -14  262    0.04   0.2   196
