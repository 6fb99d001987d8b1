; A bucket is emptied onto the stones.
; family effect
;            start  length  dB   hertz  ring   hard  glide
i "air"      0      0.55    -8   1700   0.006  0.1   520
i "drop"     0      0.24    -8   160    0.16   0.9
i "bubbles"  0.05   0.45    -13  620    0.06   36
