; A drum, and crackle.
; family effect
; takes 3

; The takes are A, C sharp and E, so that a chain of them plays a tune.
#define NOTE #2^((4.5*$TAKE.-0.5*$TAKE.*$TAKE.)/12)#

;            start  length  dB   hertz          ring   hard  glide
i "skin"     0      0.28    -5   [110*$NOTE.]   0.2    0.85
i "tick"     0      0.09    -11  1700           0.06   0.1
i "crumple"  0.08   0.5     -13  3400           0.02   45
