// The random cases that run in memory run on a server, too.
#include "tests/core/records/CasosAlAzar.cpp"
#include "tests/core/records/AccionesAlAzar.cpp"
#include "tests/core/records/ModeloAlAzar.cpp"
