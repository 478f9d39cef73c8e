#pragma once

/// The system hands memory over in pages of 4 kB, at each first touch, and long lists take thousands of them at once.
/// From now on the program keeps for the next list what one has needed, but not what single large blocks take.
void ApartaMemoria();
