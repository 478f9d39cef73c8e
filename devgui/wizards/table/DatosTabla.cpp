/*
 * Turns the answers about a new table into the table itself, with its key, indexes, usual fields
 * and links to masters. `Crea` directs the steps: it checks the parent, makes the table and sets
 * its type, and only then adds what depends on that type. Objects that belong to the box rather
 * than to the table, the complex indexes of an extension, are handed back through `otros`. A null
 * result means that no table was made.
 */
#include "devgui/wizards/table/DatosTabla.h"

#include "core/kinds/IndiceComplejo.h"
#include "core/kinds/ParteIndiceComplejo.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"

#include <QSet>

/// The whole name: 40 letters, which are 35 bytes in the field and 30 in the order of an index.
static constexpr int nombreEnIndice = 30;

// Lets the result of a creating function be passed on directly, even if it is null.
static void PonNombres(ZCMapObjeto* objeto, const ZCStringsMapIdiomas& nombres)
{
    if (objeto)
        objeto->SetNombres(nombres);
}

/// An index over a field, called like it.
static ZCMapObjeto* IndiceDelCampo(ZCMapObjeto* tabla, ZCMapObjeto* campo, EMITipoIndice tipo)
{
    // The index takes the identifier and the names of the field, so these must be final before the
    // call.
    ZCMapObjeto* indice = CrearIndice(tabla, tipo);
    indice->SetIdentificadorOnly(campo->GetIdentificador(), true);
    indice->SetNombres(campo->GetNombres());
    CrearParteIndiceCampoCompleto(indice, campo);
    return indice;
}

ZCMapObjeto* DatosTabla::Crea(ZCMapCaja* caja, QList<ZCMapObjeto*>& otros) const
{
    // Only these two hang from another table. The parent is looked up before anything is made, so
    // a missing one leaves the box untouched.
    const bool conPadre = clase == claseSubmaestro || clase == claseExtension;
    if (conPadre && !GetEstibador()->GetObjeto(moTabla, padre))
        return nullptr;

    // Indexed by `clase`, so the order here must follow that of its values.
    static const EMITipoTabla tipos[] = {ttMaestro, ttSubMaestro, ttClaveArbolada, ttHistorico, ttExtension};
    ZCMapObjeto* tabla = caja->NewObjeto(moTabla);
    if (!tabla)
        return nullptr;
    // The identifier comes from the plural name in the current language.
    tabla->SetIdentificadorOnly(ZCIdentificadorPrimario(plural.GetCurrentString(true)), true);
    tabla->SetNombres(plural);
    SetNombreSingularTabla(tabla, singular);
    SetTipoTabla(tabla, tipos[clase]);
    if (conPadre)
        SetIDTablaDatosPadre(tabla, padre);
    // A history gets no code, no name and none of the indexes over them.
    if (clase != claseHistorico)
        PonClave(tabla);
    // An extension has no name field to index, so its indexes are made over the name of its
    // parent.
    if (clase == claseExtension)
        PonIndicesDelPadre(caja, tabla, otros);
    PonCampos(tabla);
    // A link to a sub-master brings those to its parents along.
    QSet<const ZCMapObjeto*> traidas;
    // Two passes, because a parent may be listed before or after its sub-master. If B is a
    // sub-master of A and both were chosen, the first pass collects A and the second links only B.
    // Tables that are no longer found are passed over.
    for (const ZCIdentificadorRef& id : maestras)
        if (const ZCMapObjeto* maestra = GetEstibador()->GetObjeto(moTabla, id))
            for (const ZCMapObjeto* padre : GetCadena(maestra, GetTablaPadreCodigo))
                traidas.insert(padre);
    for (const ZCIdentificadorRef& id : maestras)
        if (ZCMapObjeto* maestra = GetEstibador()->GetObjeto(moTabla, id))
            if (!traidas.contains(maestra))
                CrearEnlace(maestra, tabla, false);
    return tabla;
}

void DatosTabla::PonClave(ZCMapObjeto* tabla) const
{
    // Numbering is ignored for trees and extensions, even if it was asked for.
    const bool numera = numeracion && (clase == claseMaestro || clase == claseSubmaestro);
    ZCMapObjeto* codigo = CrearCampoCodigo(tabla, numera ? gclSiguiente : gclNo);
    PonNombres(codigo, nombresCodigo);
    // The code of a tree is text, whatever type `CrearCampoCodigo` gave it; the length is set
    // afterwards, on the final type.
    if (clase == claseArbol)
        SetTipoCampo(codigo, tcAlfa40);
    if (clase != claseExtension) // whose key is that of its parent
        SetLongitudCampo(codigo, longitudClave);
    PonNombres(CrearIndiceCodigo(tabla), nombresIndiceCodigo);
    // The rest builds a name field and indexes over it, which an extension does not have.
    if (clase == claseExtension)
        return;

    PonNombres(CrearCampoNombre(tabla), nombresNombre);
    if (alfabetico.crear) {
        ZCMapObjeto* indice = CrearIndiceNombre(tabla);
        PonNombres(indice, alfabetico.nombres);
        // Only the first letters are compared, which keeps the key of the index short; longer
        // names that begin alike are told apart by the name itself, not by the index.
        SetLongitudPorcionParte(GetParteIndice(indice, 0), nombreEnIndice);
    }
    if (palabras.crear)
        PonNombres(CrearIndicePalabras(tabla), palabras.nombres);
    if (trozos.crear)
        PonNombres(CrearIndiceTrozos(tabla), trozos.nombres);
}

void DatosTabla::PonIndicesDelPadre(ZCMapCaja* caja, const ZCMapObjeto* tabla, QList<ZCMapObjeto*>& otros) const
{
    // One row for each index that can be asked for: whether to make it, the end of its identifier,
    // its type and the end of its name.
    const struct
    {
        bool crear;
        const char* sufijo;
        EMITipoIndice tipo;
        QString nombre;
    } indices[] = {{alfabetico.crear, "NAME", tiAceptaRepetidas, tr("Alfabético")},
                   {palabras.crear, "WORDS", tiPalabras, TipoIndice_GetDescripcion(tiPalabras)},
                   {trozos.crear, "PARTS", tiTrozosDePalabras, TipoIndice_GetDescripcion(tiTrozosDePalabras)}};
    const ZCIdentificadorRef id = tabla->GetFullID();
    // Extensions have no name of their own: it is that of the first parent that is none.
    QString nombre = QStringLiteral("#ID");
    // Each extension at the head of the list of ancestors adds one step. If the parent is a master
    // the path is #ID.NAME; if the parent is itself an extension of a master it is #ID.ID.NAME.
    QList<const ZCMapObjeto*> padres;
    GetAllAscendientesTabla(tabla, padres);
    for (int i = 0; i < padres.size() && GetTipoTabla(padres.at(i)) == ttExtension; ++i)
        nombre += QStringLiteral(".ID");
    const ZCFormula campo(nombre + QStringLiteral(".NAME"));
    for (const auto& de : indices) {
        if (!de.crear)
            continue;
        // Made in the box and not in the table, so the caller learns of it only through `otros`.
        ZCMapObjeto* indice = caja->NewObjeto(moIndiceComplejo);
        otros.append(indice);
        // A table with the identifier CLI gets CLI_NAME, CLI_WORDS and CLI_PARTS, so the three do
        // not collide.
        indice->SetIdentificadorOnly(
            ZCIdentificadorPrimario(QStringLiteral("%1_%2").arg(tabla->GetIdentificador().GetTexto(), de.sufijo)),
            true);
        indice->SetNombres(
            ZCStringsMapIdiomas(QStringLiteral("%1: %2").arg(tabla->GetNombres().GetCurrentString(true), de.nombre)));
        // The extension is both the table the index hangs from and the one it searches; only the
        // indexed value is fetched from the parent.
        static_cast<ZCMapObjDeTabla*>(indice)->SetIdTabla(id);
        indice->SetModified();
        SetTablaBusquedasIndiceComplejo(indice, id);
        SetTipoIndiceComplejo(indice, de.tipo);

        ZCMapObjeto* parte = indice->NewObjeto(moParteIndiceComplejo);
        SetCampoParteIndiceComplejo(parte, campo);
        // Only the alphabetical index takes a part of the name, with a conversion; those of words
        // and of parts of words need the full field to split it.
        const bool porcion = de.tipo == tiAceptaRepetidas;
        SetModoParteIndiceComplejo(parte, porcion ? mpiCampoPorcion : mpiCampoCompleto);
        SetConversionParteIndiceComplejo(parte, porcion ? cpiAlfa64 : cpiNinguna);
        if (porcion)
            SetLongitudPorcionParteIndiceComplejo(parte, nombreEnIndice);
    }
}

void DatosTabla::PonCampos(ZCMapObjeto* tabla) const
{
    // The options for indexes count only together with their field: `indiceFecha` without `fecha`
    // makes nothing. The order of these blocks is the order in which the fields are created.
    if (fecha) {
        ZCMapObjeto* campo = CrearCampo(tabla, tcFecha, tr("Fecha"));
        if (indiceFecha)
            IndiceDelCampo(tabla, campo, tiAceptaRepetidas);
    }
    if (observaciones)
        CrearCampoObjeto(tabla, coTextoEnriquecido, tr("Observaciones"));
    if (foto)
        CrearCampoObjeto(tabla, coDibujo, tr("Foto"));
    if (telefono) {
        // As people write it, with the prefix of the country. A household shares one.
        ZCMapObjeto* campo = CrearCampo(tabla, tcAlfaLatin1, tr("Teléfono"));
        SetLongitudCampo(campo, 20);
        // Repeated values must be accepted here, or the second person with the same number could
        // not be saved.
        if (indiceTelefono)
            IndiceDelCampo(tabla, campo, tiAceptaRepetidas);
    }
}
