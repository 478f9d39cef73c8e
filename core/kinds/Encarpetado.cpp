/*
 * Describes a main object tied to a table as constant data, with its origin and destination
 * answered by GetOrigenLista and GetDestinoLista.
 */
#include "core/model/MapInfo.h"
#include "core/model/ZCMapObjDeTabla.h"

#include <QtGlobal>

// There is no PonPropiedades call and no GetItems hook, as this kind declares no properties of its
// own.
constexpr ZCMapInfo _MapinfoEncarpetado = [] {
    ZCMapInfo i;
    i.kind = moEncarpetado;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Encarpetado de histórico");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Encarpetados de histórico");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "ENCARPETADO");
    i.icono = "mo_encarpetado";
    i.magic = 0x0FB4;
    i.estilo = etMainObjeto | etAsociadoTabla | etCajaDeObjetos | etImpedirAltaManual;
    i.GetOrigen = GetOrigenLista;
    i.GetDestino = GetDestinoLista;
    return i;
}();
