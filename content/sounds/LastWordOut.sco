; A blade leaves, and stands trembling in a plank.
; family effect

;            start  length  dB   hertz  ring   hard  glide
i "tick"     0      0.05    -10  2600   0.03   0.3
i "air"      0      0.4     -7   3200   0.05   0.7   1100
i "metal"    0      0.45    -14  1175   0.3    0.9
i "wood"     0.38   0.12    -8   233    0.08   0.8
i "rope"     0.39   0.5     -15  98     0.35   0.8   92
