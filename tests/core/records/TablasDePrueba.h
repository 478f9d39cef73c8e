#pragma once

#include "core/kinds/Campo.h"
#include "core/kinds/Indice.h"
#include "core/kinds/ParteIndice.h"
#include "core/kinds/Tabla.h"
#include "core/model/ZCMapCajaDatos.h"

/// Tables for the tests of this folder, in a box that the store holds while the test runs. They say exactly what they
/// are told: nothing is adjusted to types or links.

struct DatosCampo
{
    const char* id;
    EMITipoCampo tipo;
    int longitud;
    int decimales = 0;
    bool signo = false;
    const char* formula = "";
    const char* contenidoInicial = "";
};

class CajaDePrueba
{
public:
    CajaDePrueba();
    ~CajaDePrueba();

    ZCMapObjeto* Tabla(const char* id, EMITipoTabla tipo = ttMaestro);
    ZCMapCajaDatos* GetCaja() const { return m_caja; }

private:
    ZCMapCajaDatos* m_caja;
};

ZCMapObjeto* PonCampo(ZCMapObjeto* tabla, const DatosCampo&);
/// A link of type "Maestro" to the table's code; `padre` names the field with the leading part of that code.
ZCMapObjeto* PonEnlace(ZCMapObjeto* tabla, const char* id, const ZCMapObjeto* maestra, const char* padre = "");
/// Whole fields as parts.
ZCMapObjeto* PonIndice(ZCMapObjeto* tabla, const char* id, EMITipoIndice tipo, const QList<const char*>& campos);
ZCMapObjeto* PonParte(ZCMapObjeto* indice, EMIModoParteIndice modo, EMIConversionParteIndice conversion, int longitud,
                      const char* campo, const char* formula = "", int decimales = 0, bool signo = false);
/// The plural link that an index of the detail table makes.
void PonPlural(ZCMapObjeto* maestra, const ZCMapObjeto* detalle, const char* indice);

inline ZCIdentificadorPrimario Id(const char* id) { return ZCIdentificadorPrimario(id); }
inline QByteArray Hex(const QByteArray& bytes) { return bytes.toHex().toUpper(); }
