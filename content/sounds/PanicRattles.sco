; A helmet won't come off, and then it does. Somebody whimpers inside.
; family effect

;            start  length  dB   hertz  ring   hard  glide
i "chain"    0      0.8     -14  440    0.05   16
i "metal"    0.1    0.1     -14  349    0.07   0.7
i "metal"    0.3    0.1     -13  370    0.07   0.7
i "metal"    0.5    0.1     -12  392    0.07   0.7
i "metal"    0.7    0.1     -11  415    0.07   0.7
i "throat"   0.1    0.75    -10  233    0.55   0.1   392
