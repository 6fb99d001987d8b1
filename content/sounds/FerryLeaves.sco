; The ferry's horn, and ropes that take the strain.
; family jingle

;          start  length  dB   hertz  ring  hard  glide
i "reed"   0      1.15    -8   117    0.06  0.3
i "reed"   0      1.15    -10  175    0.08  0.3
i "reed"   0      1.15    -17  233    0.1   0.3
i "creak"  1      0.55    -11  38     0.3   0.3   70
i "creak"  1.5    0.45    -14  60     0.12  0.4   33
i "air"    1.1    1       -25  500    0.4   0.2   900
