/*
 * Finds the fields and indexes of a table by role, by type or by a path, and tells which indexes
 * depend on a field. The code and the name are known by the fixed identifiers ID and NAME. Paths
 * and formulas are resolved by starting at one table and moving through its pointer fields to the
 * next. A pointer to a static table leads to no further table, so the name or icon of its item is
 * reported through a number beside the field. Lists are appended to those of the caller.
 */
#include "core/kinds/TablaEstructura.h"

#include "core/kinds/Tabla.h"
#include "core/records/ZCDisenoTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"

#include <QSet>

#include <algorithm>

namespace {

// Shared by fields and indexes: the code field and the index that orders by it bear the same
// identifier, which lets EsCodigo serve both.
const ZCIdentificadorPrimario& IdCodigo()
{
    static const ZCIdentificadorPrimario id("ID");
    return id;
}

const ZCIdentificadorPrimario& IdNombre()
{
    static const ZCIdentificadorPrimario id("NAME");
    return id;
}

/// The code of the records, which those of an "Histórico" do not have.
bool EsCodigo(const ZCMapObjeto* sub)
{
    // In a table of type ttHistorico a field called ID is an ordinary one. A sub-object that
    // belongs to no table is no code either.
    const ZCMapObjeto* tabla = GetTablaDelSubObjeto(sub);
    return sub->GetIdentificador() == IdCodigo() && tabla && EsTablaMaestra(tabla);
}

template<class F>
void AddItemsSi(const ZCMapObjeto* tabla, EMITipoMapObjeto kind, ZCEnumList& items, F acepta)
{
    // A null table adds nothing. Items already in the list stay.
    const ZCSubcaja* subobjetos = tabla ? tabla->GetSubcaja(kind) : nullptr;
    if (!subobjetos)
        return;
    for (const ZCMapObjeto* sub : *subobjetos)
        if (acepta(sub))
            AddItemID(sub, items);
}

template<class F>
bool HayCampo(const ZCMapObjeto* tabla, F acepta)
{
    const ZCSublista campos = GetSubObjetos(tabla, moCampo);
    return std::any_of(campos.cbegin(), campos.cend(), acepta);
}

/// The first index, but for those of words, whose first part is made of the field.
template<class F>
ZCMapObjeto* BuscaIndiceDelCampo(const ZCMapObjeto* tabla, const ZCIdentificadorPrimario& campo, F acepta)
{
    // An index without parts is passed over. So is one whose first part is a formula, even if the
    // formula only reads the field.
    for (ZCMapObjeto* indice : GetSubObjetos(tabla, moIndice)) {
        const ZCMapObjeto* primera = EsDePalabrasIndice(indice) ? nullptr : GetParteIndice(indice, 0);
        if (primera && !IsModoFormulaParteIndice(primera) && GetCampoParte(primera) == campo && acepta(indice, primera))
            return indice;
    }
    return nullptr;
}

/// 1 for the name of an item of a static table, 2 for its icon.
int GetEspecialEstatica(const QString& siguiente)
{
    return siguiente == QLatin1String("NAME") ? 1 : siguiente == QLatin1String("ICON") ? 2 : 0;
}

} // namespace

// Fields

int GetPosBufCampo(const ZCMapObjeto* tabla, int i)
{
    // -1 when the layout of the record has no field with this number.
    const ZCDisenoTabla::Campo* campo = ZCDisenoTabla::De(tabla)->BuscaCampo(i);
    return campo ? campo->posicion : -1;
}

bool EsCampoCodigo(const ZCMapObjeto* campo) { return EsCodigo(campo); }
bool EsCampoNombre(const ZCMapObjeto* campo) { return campo->GetIdentificador() == IdNombre(); }
bool TieneCampoCodigo(const ZCMapObjeto* tabla) { return GetCampoCodigo(tabla); }
// Goes by the identifier alone, whatever the type of the table, while EsCampoCodigo also asks that
// the table is no ttHistorico.
ZCMapObjeto* GetCampoCodigo(const ZCMapObjeto* tabla) { return tabla->GetObjeto(moCampo, IdCodigo()); }
int GetNumeroCampoCodigo(const ZCMapObjeto* tabla) { return tabla->LocalizaIdObjeto(moCampo, IdCodigo()); }

ZCMapObjeto* GetTablaPadreCodigo(const ZCMapObjeto* tabla)
{
    // When the code depends on a parent field, this is the table that the parent field points to:
    // for cities coded within a country, the table of countries. Null if any step is missing.
    const ZCMapObjeto* codigo = GetCampoCodigo(tabla);
    const ZCMapObjeto* enlace = codigo ? GetMapCampoPadre(codigo) : nullptr;
    return enlace ? GetMapTablaEnlazada(enlace) : nullptr;
}

bool TieneCampoNombre(const ZCMapObjeto* tabla) { return GetCampoNombre(tabla); }
ZCMapObjeto* GetCampoNombre(const ZCMapObjeto* tabla) { return tabla->GetObjeto(moCampo, IdNombre()); }
int GetNumeroCampoNombre(const ZCMapObjeto* tabla) { return tabla->LocalizaIdObjeto(moCampo, IdNombre()); }

void GetAllCamposTabla(const ZCMapObjeto* tabla, ZCEnumList& items)
{
    AddItemsSi(tabla, moCampo, items, [](const ZCMapObjeto*) { return true; });
}

void GetCamposPorTipo(const ZCMapObjeto* tabla, EMITipoCampo tipo, ZCEnumList& items)
{
    AddItemsSi(tabla, moCampo, items, [tipo](const ZCMapObjeto* campo) { return GetTipoCampo(campo) == tipo; });
}

void GetCamposObjetoPorTipo(const ZCMapObjeto* tabla, EMITipoCampoObjeto tipo, ZCEnumList& items)
{
    AddItemsSi(tabla, moCampo, items, [tipo](const ZCMapObjeto* campo) {
        return GetTipoCampo(campo) == tcObjeto && GetTipoCampoObjeto(campo) == tipo;
    });
}

void GetCamposPunteroTabla(const ZCMapObjeto* tabla, ZCEnumList& items)
{
    AddItemsSi(tabla, moCampo, items,
               [](const ZCMapObjeto* campo) { return EsPunteroATabla(GetTipoCampoPuntero(campo)); });
}

void GetCamposPunteroMaestro(const ZCMapObjeto* tabla, ZCEnumList& items)
{
    AddItemsSi(tabla, moCampo, items, [](const ZCMapObjeto* campo) { return GetTipoCampoPuntero(campo) == cpMaestro; });
}

bool TieneAlgunCampoPunteroMaestroA(const ZCMapObjeto* tabla, const ZCIdentificadorRef& maestra)
{
    return HayCampo(tabla, [&](const ZCMapObjeto* campo) {
        return GetTipoCampoPuntero(campo) == cpMaestro && GetIDTablaEnlazada(campo) == maestra;
    });
}

bool TieneAlgunCampoObjeto(const ZCMapObjeto* tabla)
{
    return HayCampo(tabla, [](const ZCMapObjeto* campo) { return GetTipoCampo(campo) == tcObjeto; });
}

// Paths of fields

ZCMapObjeto* GetCampoByIDCompuesto(const ZCMapObjeto* tabla, const QString& camino, int& especial)
{
    // In CLIENT.COUNTRY.NAME, CLIENT is sought in this table, COUNTRY in the table that CLIENT
    // points to and NAME in the one after that; the last field is the result. Where NAME or ICON
    // follows a pointer to a static table, the result is the pointer itself and `especial` becomes
    // 1 or 2.
    especial = 0;
    QStringList partes;
    PartirIDCampo(camino, partes);
    for (int i = 0; i < partes.size() && tabla; ++i) {
        const QString& parte = partes.at(i);
        ZCMapObjeto* campo = ZCIdentificadorPrimario::IsOK(parte)
                                 ? GetCampoByIDPrimario(tabla, ZCIdentificadorPrimario(parte))
                                 : nullptr;
        // Ends the search both at the last part and at an unknown or malformed one, which gives
        // null.
        if (!campo || i == partes.size() - 1)
            return campo;
        const EMITipoCampoPuntero enlace = GetTipoCampoPuntero(campo);
        if (enlace == cpEstatica) {
            especial = GetEspecialEstatica(partes.at(i + 1));
            if (especial)
                return campo;
        } else {
            // A field that leads to no loaded table leaves nothing to search, so a path that goes
            // on after it gives null.
            tabla = EsPunteroATabla(enlace) ? GetMapTablaEnlazada(campo) : nullptr;
        }
    }
    return nullptr;
}

// A code that depends on others means something only together with them, so their paths are listed
// too. For CLIENT.CITY, where CITY has the parent COUNTRY, the result is CLIENT.COUNTRY and
// CLIENT.CITY. The path given comes last, and alone when it leads to no field or to the name or
// icon of a static item.
QStringList GetCaminosDelCodigo(const ZCMapObjeto* tabla, const QString& camino)
{
    QStringList caminos;
    int especial = 0;
    const ZCMapObjeto* campo = tabla ? GetCampoByIDCompuesto(tabla, camino, especial) : nullptr;
    if (campo && !especial) {
        // Keeps the final dot. In a path without dots lastIndexOf gives -1, so the prefix is
        // empty.
        const QString hasta = camino.left(camino.lastIndexOf(QLatin1Char('.')) + 1);
        QList<ZCIdentificadorPrimario> padres;
        GetIDCamposAscendientes(campo, padres);
        for (const ZCIdentificadorPrimario& padre : qAsConst(padres))
            caminos << hasta + padre.GetTexto();
    }
    return caminos << camino;
}

ZCMapObjeto* GetCampoFormula(const ZCFormula& formula, const ZCMapObjeto* tabla, int& especial)
{
    especial = 0;
    // Without a table the formula is treated as one of another type, so the same test rejects both
    // cases.
    const ZCFormula::ETipo tipo = tabla ? formula.GetTipo() : ZCFormula::otra;
    if (tipo != ZCFormula::campo && tipo != ZCFormula::ruta)
        return nullptr;
    return GetCampoByIDCompuesto(tabla, formula.GetTextoCompacto().mid(1), especial); // without its mark
}

ZCMapObjeto* GetCampoPunteroFormula(const ZCFormula& formula, const ZCMapObjeto* tabla,
                                    ZCIdentificadorPrimario* subcampo)
{
    const ZCFormula::ETipo tipo = tabla ? formula.GetTipo() : ZCFormula::otra;
    if (tipo != ZCFormula::campo && tipo != ZCFormula::ruta)
        return nullptr;
    const QStringList partes = formula.GetTextoCompacto().mid(1).split(QLatin1Char('.')); // without its mark
    // Only a pointer or a pointer with one field behind it is accepted; a longer path gives null.
    if (partes.size() > 2)
        return nullptr;
    int especial;
    ZCMapObjeto* puntero = GetCampoByIDCompuesto(tabla, partes.constFirst(), especial);
    if (!puntero || GetTipoCampoPuntero(puntero) == cpNinguno)
        return nullptr;
    // `subcampo` is written only if the linked table has that field. Otherwise it keeps its value,
    // so the caller has to set it beforehand to tell the cases apart.
    if (subcampo && partes.size() == 2) {
        const ZCIdentificadorPrimario id(partes.constLast());
        const ZCMapObjeto* enlazada = GetMapTablaEnlazada(puntero);
        if (enlazada && GetCampoByIDPrimario(enlazada, id))
            *subcampo = id;
    }
    return puntero;
}

// Collects the fields along the path instead of only the last: CLIENT.CITY.NAME appends three. At
// an unknown part it stops, and those found before it stay in the list. The result is 1 or 2 for
// the name or icon of a static item, otherwise 0.
int GetCampoDescompuestoFormula(const ZCFormula& formula, const ZCMapObjeto* tabla, QList<ZCMapObjeto*>& campos)
{
    const ZCFormula::ETipo tipo = tabla ? formula.GetTipo() : ZCFormula::otra;
    if (tipo != ZCFormula::campo && tipo != ZCFormula::ruta)
        return 0;
    const QStringList partes = formula.GetTextoCompacto().mid(1).split(QLatin1Char('.'));
    for (int i = 0; i < partes.size() && tabla; ++i) {
        ZCMapObjeto* campo = GetCampoByIDPrimario(tabla, ZCIdentificadorPrimario(partes.at(i)));
        if (!campo)
            break;
        campos.append(campo);
        // The pointer may be the last part; value() then gives an empty string where at() would
        // read past the end.
        if (GetTipoCampoPuntero(campo) == cpEstatica)
            return GetEspecialEstatica(partes.value(i + 1));
        tabla = GetTipoCampoPuntero(campo) == cpNinguno ? nullptr : GetMapTablaEnlazada(campo);
    }
    return 0;
}

// Formulas that read themselves

bool EsOK_ControlRedundanciaFormulasCampo(const ZCMapObjeto* campo)
{
    // Follows everything that the field reads, directly or through other fields, and fails if the
    // field itself turns up: A reads B, B reads C, C reads A. Fields already seen are not taken up
    // again, so a circle among others that leaves this field out ends the search too, and passes.
    const ZCMapObjeto* tabla = GetTablaDelSubObjeto(campo);
    QSet<const ZCMapObjeto*> vistos{campo};
    QList<const ZCMapObjeto*> pendientes{campo};
    while (!pendientes.isEmpty()) {
        const ZCMapObjeto* lector = pendientes.takeLast();
        // A calculated field reads through its formula, any other through its initial content.
        const ZCFormula& formula =
            EsCampoFormula(GetTipoCampo(lector)) ? GetFormulaCampo(lector) : GetContenidoInicialCampo(lector);
        for (const ZCIdentificadorPrimario& id : formula.GetCampos()) {
            // Compared before the lookup, so a field that reads itself is noticed even when its
            // table is not known.
            if (id == campo->GetIdentificador())
                return false;
            const ZCMapObjeto* leido = tabla ? GetCampoByIDPrimario(tabla, id) : nullptr;
            if (leido && !vistos.contains(leido)) {
                vistos.insert(leido);
                pendientes.append(leido);
            }
        }
    }
    return true;
}

bool EsOK_ControlRedundanciaFormulasCampo(const ZCMapObjeto* tabla, int i)
{
    const ZCMapObjeto* campo = GetCampo(tabla, i);
    // A number without a field passes the check.
    return !campo || EsOK_ControlRedundanciaFormulasCampo(campo);
}

// Indexes

bool EsIndiceCodigo(const ZCMapObjeto* indice) { return EsCodigo(indice); }
bool EsIndiceNombre(const ZCMapObjeto* indice) { return indice->GetIdentificador() == IdNombre(); }
bool TieneIndiceCodigo(const ZCMapObjeto* tabla) { return GetIndiceCodigo(tabla); }
ZCMapObjeto* GetIndiceCodigo(const ZCMapObjeto* tabla) { return tabla->GetObjeto(moIndice, IdCodigo()); }
int GetNumeroIndiceCodigo(const ZCMapObjeto* tabla) { return tabla->LocalizaIdObjeto(moIndice, IdCodigo()); }
bool TieneIndiceNombre(const ZCMapObjeto* tabla) { return GetIndiceNombre(tabla); }
// Found by what it orders, not by what it is called: an index with another identifier serves if
// its first part is the field NAME. EsIndiceNombre, in contrast, goes by the identifier.
ZCMapObjeto* GetIndiceNombre(const ZCMapObjeto* tabla) { return GetIndiceDelCampo(tabla, IdNombre()); }

int GetNumeroIndiceNombre(const ZCMapObjeto* tabla)
{
    const ZCMapObjeto* indice = GetIndiceNombre(tabla);
    return indice ? tabla->LocalizaObjeto(indice) : -1;
}

ZCMapObjeto* GetIndiceDelCampo(const ZCMapObjeto* tabla, const ZCIdentificadorPrimario& campo)
{
    return BuscaIndiceDelCampo(tabla, campo, [](const ZCMapObjeto*, const ZCMapObjeto*) { return true; });
}

ZCMapObjeto* GetIndiceCompletoDelCampo(const ZCMapObjeto* tabla, const ZCIdentificadorPrimario& campo)
{
    // A condition can leave records out, and a part that takes less than the whole field does not
    // order by its full value. Neither kind of index is accepted here.
    return BuscaIndiceDelCampo(tabla, campo, [](const ZCMapObjeto* indice, const ZCMapObjeto* primera) {
        return !HayCondicionParaIndexar(indice) && GetModoParteIndice(primera) == mpiCampoCompleto;
    });
}

int GetNumeroIndiceCompletoDelCampo(const ZCMapObjeto* tabla, const ZCIdentificadorPrimario& campo)
{
    const ZCMapObjeto* indice = GetIndiceCompletoDelCampo(tabla, campo);
    return indice ? tabla->LocalizaObjeto(indice) : -1;
}

bool AfectaElCampoEnIndice(const ZCMapObjeto* indice, const ZCIdentificadorPrimario& campo)
{
    // A field matters to an index through its condition as well as through its parts, and in a
    // formula by being read there.
    const ZCSublista partes = GetSubObjetos(indice, moParteIndice);
    return GetCondicionParaIndexar(indice).DependeDelCampo(campo) ||
           std::any_of(partes.cbegin(), partes.cend(), [&](const ZCMapObjeto* parte) {
               return IsModoFormulaParteIndice(parte) ? GetFormulaParte(parte).DependeDelCampo(campo)
                                                      : GetCampoParte(parte) == campo;
           });
}

bool AfectaElCampoEnAlgunIndice(const ZCMapObjeto* tabla, const ZCIdentificadorPrimario& campo)
{
    const ZCSublista indices = GetSubObjetos(tabla, moIndice);
    return std::any_of(indices.cbegin(), indices.cend(),
                       [&](const ZCMapObjeto* indice) { return AfectaElCampoEnIndice(indice, campo); });
}

// Looks at the parts only, not at the condition of the index. An identifier that matches no field
// of the table does not count as an object.
bool AfectaAlgunCampoObjetoEnIndice(const ZCMapObjeto* indice)
{
    const ZCMapObjeto* tabla = GetTablaDelSubObjeto(indice);
    const auto esObjeto = [tabla](const ZCIdentificadorPrimario& id) {
        const ZCMapObjeto* campo = tabla ? GetCampoByIDPrimario(tabla, id) : nullptr;
        return campo && GetTipoCampo(campo) == tcObjeto;
    };
    const ZCSublista partes = GetSubObjetos(indice, moParteIndice);
    return std::any_of(partes.cbegin(), partes.cend(), [&](const ZCMapObjeto* parte) {
        if (!IsModoFormulaParteIndice(parte))
            return esObjeto(GetCampoParte(parte));
        const QList<ZCIdentificadorPrimario> campos = GetFormulaParte(parte).GetCampos();
        return std::any_of(campos.cbegin(), campos.cend(), esObjeto);
    });
}

bool AfectaAlgunCampoObjetoEnAlgunIndice(const ZCMapObjeto* tabla)
{
    const ZCSublista indices = GetSubObjetos(tabla, moIndice);
    return std::any_of(indices.cbegin(), indices.cend(), AfectaAlgunCampoObjetoEnIndice);
}

void GetAllIndicesTabla(const ZCMapObjeto* tabla, ZCEnumList& items)
{
    AddItemsSi(tabla, moIndice, items, [](const ZCMapObjeto*) { return true; });
}
