#include "core/script/net/XMLHttpRequestClassForQml.h"

#include "moc_XMLHttpRequestClassForQml.cpp"
