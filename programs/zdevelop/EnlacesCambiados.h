#pragma once

class ZCSitio;

/// Two projects of a solution may have a table of the same name, both linked to one master. The plain name of that link
/// means the table of the master's own project; in projects saved before 2027 it meant that of the older one. Tells
/// which objects of such projects name one of the two.
void AvisaEnlacesCambiados(const ZCSitio*);
