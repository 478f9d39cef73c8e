#pragma once

class QString;
class ZCMapObjeto;

const QString& GetFileScriptEventoSlot(const ZCMapObjeto*);
void SetFileScriptEventoSlot(ZCMapObjeto*, const QString&);
