; The lid gives way, sings through the air, and comes down somewhere.
; family effect

;            start  length  dB   hertz  ring   hard  glide
i "skin"     0      0.3     -6   87     0.2    0.6
i "metal"    0      0.5     -9   392    0.35   0.8
i "air"      0      0.6     -8   3800   0.02   0.3   1900
i "metal"    0.62   0.3     -17  466    0.2    0.7
i "metal"    0.76   0.25    -22  494    0.15   0.7
