; One long breath in, higher and higher.
; family special
;            start  length  dB   hertz  ring   hard  glide
i "air"      0      2.1     -8   320    1.95   0.55  1900
i "throat"   0      2.1     -14  87     1.9    0.15  175
i "creak"    0      0.35    -16  30     0.05   0.3   45
