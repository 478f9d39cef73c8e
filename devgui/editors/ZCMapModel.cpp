#include "devgui/editors/ZCMapModel.h"

#include "moc_ZCMapModel.cpp"
