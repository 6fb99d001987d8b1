; The sea draws back over shingle.
; family effect
;            start  length  dB   hertz  ring   hard  glide
i "air"      0      1.35    -8   300    1.05   0.3   1300
i "bubbles"  0      1       -15  260    0.07   18    620
i "throat"   0.1    1.1     -16  65     0.9    0.1   98
