#pragma once

class ZCTabladir;

/// Does to a list what has been done to `antes`, which was a copy of it. What has happened to the list since stays.
void SigueLista(ZCTabladir& lista, const ZCTabladir& antes, const ZCTabladir& despues);
