; Something soft fills with water, and doesn't know yet whether to laugh.
; family effect

;            start  length  dB   hertz  ring   hard  glide
i "bubbles"  0      0.8     -11  330    0.07   18    780
i "air"      0      0.85    -14  500    0.7    0.3   1300
i "throat"   0.25   0.16    -14  294    0.04   0.8   330
i "throat"   0.45   0.16    -13  330    0.04   0.8   370
i "throat"   0.65   0.18    -12  370    0.04   0.8   440
