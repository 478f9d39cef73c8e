/*
 * Makes table definitions in memory out of a few values: a function creates an object inside its
 * parent, writes the properties into their storage and returns the pointer, so that a caller can
 * go on changing it. The parent has to exist first, and a master must have its field ID before
 * anything links to it. A record type built on such a table sees just what was written here. The
 * constructor asks the store for the box, and the destructor has the store close its boxes.
 */
#include "TablasDePrueba.h"

#include "core/kinds/Historico.h"
#include "core/kinds/TablaEstructura.h"
#include "core/store/ZCMapEstibador.h"

namespace {

// The storage comes as an untyped pointer, so T must be exactly the type that the property is kept
// in. Hence the casts at the calls: an enum goes in as qint8 and a length as quint16, as another
// width would write too many bytes or too few.
template<class T>
void Pon(ZCMapObjeto* objeto, int propiedad, const T& valor)
{
    *static_cast<T*>(objeto->GetDataPropiedad(propiedad)) = valor;
}

ZCMapObjeto* Nuevo(ZCMapObjeto* donde, EMITipoMapObjeto kind, const char* id)
{
    ZCMapObjeto* objeto = donde->NewObjeto(kind);
    objeto->SetIdentificadorOnly(ZCIdentificadorPrimario(id), true);
    return objeto;
}

} // namespace

CajaDePrueba::CajaDePrueba() : m_caja(GetEstibador()->NewCajaDatos()) {}

CajaDePrueba::~CajaDePrueba() { GetEstibador()->CerrarAllCajas(); }

ZCMapObjeto* CajaDePrueba::Tabla(const char* id, EMITipoTabla tipo)
{
    ZCMapObjeto* tabla = m_caja->NewObjeto(moTabla);
    tabla->SetIdentificadorOnly(ZCIdentificadorPrimario(id), true);
    Pon(tabla, Tabla_Tipo, qint8(tipo));
    return tabla;
}

ZCMapObjeto* PonCampo(ZCMapObjeto* tabla, const DatosCampo& datos)
{
    ZCMapObjeto* campo = Nuevo(tabla, moCampo, datos.id);
    Pon(campo, Campo_Tipo, qint8(datos.tipo));
    Pon(campo, Campo_Longitud, quint16(datos.longitud));
    Pon(campo, Campo_Decimales, quint8(datos.decimales));
    Pon(campo, Campo_Signo, datos.signo);
    Pon(campo, Campo_Formula, ZCFormula(QString::fromLatin1(datos.formula)));
    Pon(campo, Campo_ContenidoInicial, ZCFormula(QString::fromLatin1(datos.contenidoInicial)));
    campo->SetModified();
    return campo;
}

ZCMapObjeto* PonEnlace(ZCMapObjeto* tabla, const char* id, const ZCMapObjeto* maestra, const char* padre)
{
    // The link copies type, length, decimals and sign of the master's ID, so that a code fits in
    // both alike: a numeric ID of length 2 gives a numeric link of length 2.
    const ZCMapObjeto* codigo = maestra->GetObjeto(moCampo, ZCIdentificadorPrimario("ID"));
    ZCMapObjeto* campo = PonCampo(
        tabla, {id, GetTipoCampo(codigo), GetLongitudCampo(codigo), GetDecimalesCampo(codigo), GetSignoCampo(codigo)});
    Pon(campo, Campo_TipoEnlace, qint8(cpMaestro));
    Pon(campo, Campo_TablaEnlazada, maestra->GetFullID());
    Pon(campo, Campo_CampoPadre, ZCIdentificadorPrimario(padre));
    campo->SetModified();
    return campo;
}

ZCMapObjeto* PonIndice(ZCMapObjeto* tabla, const char* id, EMITipoIndice tipo, const QList<const char*>& campos)
{
    ZCMapObjeto* indice = Nuevo(tabla, moIndice, id);
    Pon(indice, Indice_TipoIndice, qint8(tipo));
    for (const char* campo : campos)
        PonParte(indice, mpiCampoCompleto, cpiNinguna, 0, campo);
    indice->SetModified();
    return indice;
}

ZCMapObjeto* PonParte(ZCMapObjeto* indice, EMIModoParteIndice modo, EMIConversionParteIndice conversion, int longitud,
                      const char* campo, const char* formula, int decimales, bool signo)
{
    ZCMapObjeto* parte = indice->NewObjeto(moParteIndice);
    Pon(parte, ParteIndice_Modo, qint8(modo));
    Pon(parte, ParteIndice_Conversion, qint8(conversion));
    Pon(parte, ParteIndice_Longitud, quint16(longitud));
    Pon(parte, ParteIndice_Campo, ZCIdentificadorPrimario(campo));
    Pon(parte, ParteIndice_Formula, ZCFormula(QString::fromLatin1(formula)));
    Pon(parte, ParteIndice_Decimales, quint8(decimales));
    Pon(parte, ParteIndice_Signo, signo);
    parte->SetModified();
    return parte;
}

void PonPlural(ZCMapObjeto* maestra, const ZCMapObjeto* detalle, const char* indice)
{
    // The names of detail and index make that of the plural: FACTURAS and CLIENTE give
    // FACTURAS_CLIENTE, which is what Campo_Plural has to name.
    ZCMapObjeto* plural = Nuevo(maestra, moHistorico, (detalle->GetIdentificador().GetID() + '_' + indice).constData());
    Pon(plural, Historico_TablaEnlazada, detalle->GetFullID());
    Pon(plural, Historico_Indice, ZCIdentificadorPrimario(indice));
}
