#include "clientgui/forms/qml/ZCQmlViewDeclarative.h"

#include "moc_ZCQmlViewDeclarative.cpp"
