; Three paper darts.
; family blow
; takes 3

;         start       length  dB        hertz                      ring   hard  glide
{ 3 N
i "tick"  [$N.*0.05]  0.022   -15       [2643+$TAKE.*157]          0.015  0.4
i "air"   [$N.*0.05]  0.1     [-9-$N.]  [4060+$TAKE.*240+$N.*400]  0.012  0.7   [1982+$TAKE.*118]
}
