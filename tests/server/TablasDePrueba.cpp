// The tables that the tests of records use too.
#include "tests/core/records/TablasDePrueba.cpp"
