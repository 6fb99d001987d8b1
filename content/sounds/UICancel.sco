; One knock, lower.
; family interface

;         start  length  dB   hertz  ring  hard  glide
i "wood"  0      0.15    -6   330    0.1   0.35  294
i "wood"  0      0.15    -14  165    0.1   0.1
