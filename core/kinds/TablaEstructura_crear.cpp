#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"

#include <algorithm>

// New objects are named without a search for references to them: there are none yet.

namespace {

/// Whether another field of the table has the name.
bool EstaCogido(const ZCMapObjeto* tabla, const ZCMapObjeto* campo, const ZCStringsMapIdiomas& nombres)
{
    const ZCSublista campos = GetSubObjetos(tabla, moCampo);
    return std::any_of(campos.begin(), campos.end(),
                       [&](const ZCMapObjeto* otro) { return otro != campo && otro->GetNombres() == nombres; });
}

ZCMapObjeto* PonNombre(ZCMapObjeto* campo, const QString& nombre)
{
    campo->SetIdentificadorOnly(ZCIdentificadorPrimario(nombre), true);
    campo->SetNombres(ZCStringsMapIdiomas(nombre));
    return campo;
}

ZCMapObjeto* CrearIndice(ZCMapObjeto* tabla, EMITipoIndice tipo, const char* id)
{
    ZCMapObjeto* indice = CrearIndice(tabla, tipo);
    indice->SetIdentificadorOnly(ZCIdentificadorPrimario(id), true);
    return indice;
}

/// A part is called as its field.
ZCMapObjeto* CrearParteDeCampo(ZCMapObjeto* indice, const ZCMapObjeto* campo)
{
    ZCMapObjeto* parte = indice->NewObjeto(moParteIndice);
    parte->SetIdentificadorOnly(campo->GetIdentificador(), true);
    parte->SetDataPropiedad(ParteIndice_Campo, campo->GetIdentificador());
    return parte;
}

ZCMapObjeto* CrearIndiceDePalabras(ZCMapObjeto* tabla, EMITipoIndice tipo, const char* id)
{
    ZCMapObjeto* indice = CrearIndice(tabla, tipo, id);
    if (const ZCMapObjeto* nombre = GetCampoNombre(tabla))
        CrearParteDeCampo(indice, nombre);
    return indice;
}

} // namespace

// Fields

ZCMapObjeto* CrearCampo(ZCMapObjeto* tabla, EMITipoCampo tipo)
{
    ZCMapObjeto* campo = tabla->NewObjeto(moCampo);
    SetTipoCampo(campo, tipo);
    SetLongitudCampo(campo, GetDefaultLongitudCampo(tipo));
    return campo;
}

ZCMapObjeto* CrearCampo(ZCMapObjeto* tabla, EMITipoCampo tipo, const QString& nombre)
{
    return PonNombre(CrearCampo(tabla, tipo), nombre);
}

ZCMapObjeto* CrearCampoObjeto(ZCMapObjeto* tabla, EMITipoCampoObjeto tipo)
{
    ZCMapObjeto* campo = CrearCampo(tabla, tcObjeto);
    SetTipoCampoObjeto(campo, tipo);
    return campo;
}

ZCMapObjeto* CrearCampoObjeto(ZCMapObjeto* tabla, EMITipoCampoObjeto tipo, const QString& nombre)
{
    return PonNombre(CrearCampoObjeto(tabla, tipo), nombre);
}

ZCMapObjeto* CrearCampoNombre(ZCMapObjeto* tabla)
{
    ZCMapObjeto* campo = CrearCampo(tabla, tcAlfa128);
    campo->SetIdentificadorOnly(ZCIdentificadorPrimario("NAME"), true);
    return campo;
}

ZCMapObjeto* CrearCampoCodigo(ZCMapObjeto* tabla, EMIModoGenerarClaves modo)
{
    const EMITipoTabla tipo = GetTipoTabla(tabla);
    const bool conPadre = tipo == ttSubMaestro || tipo == ttExtension;
    const ZCMapObjeto* padre = conPadre ? GetMapTablaDatosPadre(tabla) : nullptr;
    if (conPadre && !padre)
        return nullptr;
    ZCMapObjeto* codigo = tipo == ttExtension ? CrearCampoPuntero(tabla, padre, 0) : CrearCampo(tabla, tcNumerico);
    codigo->SetIdentificadorOnly(ZCIdentificadorPrimario("ID"), true);
    if (tipo != ttExtension)
        SetModoGenerarClave(codigo, modo);
    if (tipo == ttSubMaestro)
        SetIDCampoPadre(codigo, CrearCampoPuntero(tabla, padre, 0)->GetIdentificador());
    return codigo;
}

ZCMapObjeto* CrearCampoPuntero(ZCMapObjeto* tabla, const ZCMapObjeto* maestra, int posicion)
{
    if (posicion < 0)
        posicion = NumeroCampos(tabla);
    QList<const ZCMapObjeto*> maestras{maestra};
    for (const ZCMapObjeto* padre : GetCadena(maestra, GetTablaPadreCodigo))
        maestras.append(padre);

    // Each takes the place of the one before, so that the outermost comes first.
    ZCMapObjeto* primero = nullptr;
    ZCMapObjeto* hijo = nullptr;
    for (const ZCMapObjeto* m : qAsConst(maestras)) {
        ZCMapObjeto* campo = tabla->InsertNewObjeto(moCampo, posicion);
        campo->SetIdentificadorOnly(m->GetIdentificador(), true);
        ZCStringsMapIdiomas nombres = GetNombreSingularTabla(m);
        if (hijo && EstaCogido(tabla, campo, nombres)) {
            nombres += QStringLiteral(" (");
            nombres += GetNombreSingularTabla(maestra);
            nombres += QStringLiteral(")");
        }
        campo->SetNombres(nombres);
        SetTipoCampoPuntero(campo, cpMaestro);
        SetIDTablaEnlazada(campo, m->GetFullID());
        if (hijo)
            SetIDCampoPadre(hijo, campo->GetIdentificador());
        else
            primero = campo;
        hijo = campo;
    }
    return primero;
}

ZCMapObjeto* CrearCampoPunteroEstatica(ZCMapObjeto* tabla, const ZCMapObjeto* estatica)
{
    ZCMapObjeto* campo = tabla->NewObjeto(moCampo);
    campo->SetIdentificadorOnly(estatica->GetIdentificador(), true);
    campo->SetNombres(estatica->GetNombres());
    SetTipoCampoPuntero(campo, cpEstatica);
    SetIDTablaEstaticaEnlazada(campo, estatica->GetFullID());
    return campo;
}

ZCMapObjeto* CrearCampoAutoPunteroTablaExtension(ZCMapObjeto* extension)
{
    const ZCIdentificadorRef ref = extension->GetFullID();
    ZCMapObjeto* padre = GetMapTablaDatosPadre(extension);
    const ZCSublista campos = padre ? GetSubObjetos(padre, moCampo) : ZCSublista();
    if (!padre || std::any_of(campos.begin(), campos.end(), [&](const ZCMapObjeto* campo) {
            return GetTipoCampoPuntero(campo) == cpMaestroExtension && GetIDTablaEnlazada(campo) == ref;
        }))
        return nullptr;
    ZCMapObjeto* campo = padre->NewObjetoAuto(moCampo);
    campo->SetIdentificadorOnly(ComponerIDCampoExtension(extension), true);
    campo->SetNombres(GetNombreSingularTabla(extension));
    SetTipoCampoPuntero(campo, cpMaestroExtension);
    SetIDTablaEnlazada(campo, ref);
    return campo;
}

// Indexes

ZCMapObjeto* CrearIndice(ZCMapObjeto* tabla, EMITipoIndice tipo)
{
    ZCMapObjeto* indice = tabla->NewObjeto(moIndice);
    SetTipoIndice(indice, tipo);
    return indice;
}

ZCMapObjeto* CrearIndiceCodigo(ZCMapObjeto* tabla)
{
    ZCMapObjeto* indice = CrearIndice(tabla, tiClaveUnica, "ID");
    if (ZCMapObjeto* codigo = GetCampoCodigo(tabla))
        CrearParteIndiceCampoCompleto(indice, codigo);
    return indice;
}

ZCMapObjeto* CrearIndiceNombre(ZCMapObjeto* tabla)
{
    ZCMapObjeto* indice = CrearIndice(tabla, tiAceptaRepetidas, "NAME");
    if (ZCMapObjeto* nombre = GetCampoNombre(tabla))
        CrearParteIndiceCampoPorcion(indice, nombre);
    return indice;
}

ZCMapObjeto* CrearIndicePalabras(ZCMapObjeto* tabla) { return CrearIndiceDePalabras(tabla, tiPalabras, "WORDS"); }

ZCMapObjeto* CrearIndiceTrozos(ZCMapObjeto* tabla) { return CrearIndiceDePalabras(tabla, tiTrozosDePalabras, "PARTS"); }

ZCMapObjeto* CrearParteIndice(ZCMapObjeto* indice, EMIModoParteIndice modo, EMIConversionParteIndice conversion)
{
    ZCMapObjeto* parte = indice->NewObjeto(moParteIndice);
    SetModoParteIndice(parte, modo);
    SetConversionParteIndice(parte, conversion);
    return parte;
}

ZCMapObjeto* CrearParteIndiceCampoCompleto(ZCMapObjeto* indice, ZCMapObjeto* campo)
{
    const QList<ZCMapObjeto*> padres = GetCadena(campo, GetMapCampoPadre);
    for (int i = padres.size() - 1; i >= 0; --i)
        CrearParteDeCampo(indice, padres.at(i));
    return CrearParteDeCampo(indice, campo);
}

ZCMapObjeto* CrearParteIndiceCampoPorcion(ZCMapObjeto* indice, ZCMapObjeto* campo)
{
    ZCMapObjeto* parte = CrearParteDeCampo(indice, campo);
    const EMITipoCampo tipo = GetTipoCampo(campo);
    SetModoParteIndice(parte, mpiCampoPorcion);
    if (tipo == tcAlfa256 || tipo == tcAlfa128 || tipo == tcAlfaLatin1)
        SetConversionParteIndice(parte, cpiAlfa64);
    switch (tipo) {
    case tcAlfa256:
    case tcAlfa128:
    case tcAlfaLatin1:
    case tcAlfa64: SetLongitudPorcionParte(parte, 12); break;
    case tcAlfa40: SetLongitudPorcionParte(parte, 8); break;
    case tcAlfaUtf16: SetLongitudPorcionParte(parte, 16); break;
    default: break; // the whole field
    }
    return parte;
}
