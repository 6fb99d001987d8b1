; Two voices, a semitone apart, rise and sink.
; family special
;            start  length  dB   hertz  ring   hard  glide
i "throat"   0      0.8     -9   196    0.6    0.3   330
i "throat"   0.7    1       -8   330    0.08   0.6   208
i "throat"   0.72   1       -13  349    0.1    0.4   220
i "air"      0      1.6     -20  900    0.7    0.6   600
