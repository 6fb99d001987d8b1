; The hasp, the hinge, and a gleam inside.
; family effect

;          start  length  dB   hertz  ring  hard  glide
i "metal"  0      0.12    -11  940    0.08  0.8
i "creak"  0.05   0.38    -7   45     0.2   0.45  120
i "wood"   0.42   0.18    -7   175    0.12  0.5
i "glass"  0.48   0.75    -16  1319   0.5   0.3
i "glass"  0.55   0.75    -16  1760   0.5   0.3
i "glass"  0.62   1.05    -15  2637   0.7   0.3
