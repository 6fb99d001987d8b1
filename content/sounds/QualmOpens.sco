; A shell creaks open on something that wobbles.
; family effect

;            start  length  dB   hertz  ring  hard  glide
i "wood"     0      0.075   -11  620    0.05  0.7
i "creak"    0.02   0.34    -7   55     0.22  0.8   150
i "throat"   0.26   0.4     -12  196    0.1   0.1   311
i "bubbles"  0.3    0.25    -17  450    0.07  22
