; A short drum roll.
; family effect

;            start  length  dB   hertz  ring  hard  glide
i "skin"     0.000  0.09    -18  196    0.06  0.8
i "skin"     0.045  0.09    -17  196    0.06  0.8
i "skin"     0.090  0.09    -16  196    0.06  0.8
i "skin"     0.135  0.09    -15  196    0.06  0.8
i "skin"     0.180  0.09    -14  196    0.06  0.8
i "skin"     0.225  0.09    -13  196    0.06  0.8
i "skin"     0.270  0.09    -12  196    0.06  0.8
i "skin"     0.315  0.09    -11  196    0.06  0.8
