; Water slops forward.
; family step
;            start  length  dB   hertz  ring   hard  glide
i "air"      0      0.3     -12  700    0.03   0.2   380
i "bubbles"  0.02   0.16    -16  420    0.05   30
