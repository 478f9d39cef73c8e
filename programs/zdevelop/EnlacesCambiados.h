#pragma once

class ZCSitio;

/// Two projects may have a table of the same name, both linked to one master. The plain name of that link means the
/// table of the master's own project; for older programs it meant that of the older one. Tells which objects of the
/// solution name one of the two, in projects that were last saved before this program came.
void AvisaEnlacesCambiados(const ZCSitio*);
