; A thump, torn paper and a sour note.
; family blow

;            start  length  dB   hertz  ring   hard  glide
i "skin"     0      0.21    -5   123    0.14   0.7   82
i "crumple"  0      0.09    -11  1900   0.025  130
i "reed"     0      0.16    -13  311    0.004  0.7   233
i "reed"     0      0.16    -15  330    0.004  0.7   247
