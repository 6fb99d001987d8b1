; A gulp, and a heave.
; family effect
;            start  length  dB   hertz  ring   hard  glide
i "drop"     0      0.25    -8   130    0.18   0.7
i "bubbles"  0.05   0.35    -15  340    0.06   24
i "air"      0.4    0.45    -9   500    0.18   0.4   1500
