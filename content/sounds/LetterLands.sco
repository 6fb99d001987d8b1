; A sack of post hits the quay.
; family special
;            start  length  dB   hertz  ring   hard  glide
i "skin"     0      0.7     -6   62     0.55   0.4
i "tick"     0      0.16    -14  1100   0.12   0.2
i "crumple"  0.04   0.5     -13  2600   0.04   60    1500
