/*
 * Builds one item model per catalogue of things a formula can name, and turns a chosen row into
 * the text to insert. GetModelo creates a model through Crea on first use and fills it through
 * PonOrigen; SetOrigen stores a new origin and runs PonOrigen again on the models that exist, so
 * views keep their model pointers. For text, an index is first traced back through proxies to the
 * catalogue's own model, which the casts in GetTexto rely on. GetTextoCompletado builds on
 * GetTexto, and GetTexto on GetReferencia for objects that are named with their box.
 */
#include "devgui/formula/CatalogosFormula.h"

#include "core/formula/ZCCalculador.h"
#include "core/kinds/FichaExtension.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapCaja.h"
#include "devgui/formula/TextosCatalogo.h"
#include "devgui/formula/catalogues/ArbolVivo.h"
#include "devgui/formula/catalogues/ObjetosOfrecidos.h"
#include "devgui/formula/catalogues/ZCFuncionesDllModel.h"
#include "devgui/formula/catalogues/ZCFuncionesModel.h"
#include "devgui/formula/catalogues/ZCFuncionesProcesoModel.h"
#include "devgui/formula/catalogues/ZCMapConstantesModel.h"
#include "devgui/formula/catalogues/ZCMapVariablesModel.h"
#include "devgui/formula/catalogues/ZCVariablesSistemaModel.h"
#include "devgui/pickers/ZCCamposTreeModel.h"

#include <QAbstractProxyModel>
#include <QCoreApplication>
#include <QSortFilterProxyModel>

#include <algorithm>

using CamposVivos = ArbolVivo<ZCCamposTreeModel>;

// Titles are only marked for translation here, since static data is set up before a translator can
// be installed; GetTitulo translates them under the same context. OperadoresJavaScript,
// FuncionesLineal and FuncionesCampo have no entry, so a position in this table is not an
// ECatalogo value.
const CatalogosFormula::Lista CatalogosFormula::listas[] = {
    {Operadores, QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Operadores"), ZCGestorRecursos::tf_operadores, "F3",
     "Operadores", "DockOperadores", "Shift+F3"},
    {Funciones, QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Funciones estándar"), ZCGestorRecursos::tf_fncestandar, "F4",
     "Funciones", "DockFunEstandar", "Shift+F4"},
    {FuncionesDll, QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Funciones de dll"), ZCGestorRecursos::tf_dlls, "F11",
     "FunDll", "DockFunDll", "Shift+F11"},
    {FuncionesProceso, QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Funciones de proceso"), ZCGestorRecursos::tf_funciones,
     "F10", "FuncionesProceso", "DockFuncionesProceso", "Ctrl+F10"},
    {Campos, QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Campos"), ZCGestorRecursos::tf_campos, "F5", "Campos",
     "DockCampos", "Shift+F5"},
    {Constantes, QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Constantes"), ZCGestorRecursos::tf_constante, "F2",
     "Constantes", "DockConstantes", "Shift+F2"},
    {VariablesGlobales, QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Variables globales"), ZCGestorRecursos::tf_varglobal,
     "F6", "VariablesGlobales", "DockVariables", "Shift+F6"},
    {VariablesLocales, QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Variables locales"), ZCGestorRecursos::tf_varlocal,
     "F7", "VariablesLocales", "DockVarLocales", "Shift+F7"},
    {VariablesSistema, QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Variables sistema"), ZCGestorRecursos::tf_varsistema,
     "F8", "VariablesSistema", "DockVarSistema", "Shift+F8"},
};

QString CatalogosFormula::Lista::GetTitulo() const
{
    return QCoreApplication::translate("ZCEditorFormulasDlg", titulo);
}

/// The index in the model that a chain of proxies shows.
static QModelIndex IndiceDeCatalogo(QModelIndex indice)
{
    // A filter laid over the sorted Funciones list takes two steps: filter to sorting proxy, then
    // sorting proxy to ZCFuncionesModel. An invalid index has no model, so the loop ends at once
    // and returns it as it is.
    while (const auto* proxy = qobject_cast<const QAbstractProxyModel*>(indice.model()))
        indice = proxy->mapToSource(indice);
    return indice;
}

// Null when there is no origin, no main object or no such sub-box, so callers test one pointer.
static const ZCSubcaja* ExtensionesDe(const ZCMapObjeto* origen)
{
    const ZCMapObjeto* principal = origen ? origen->GetObjetoPrincipal() : nullptr;
    return principal ? principal->GetSubcaja(moFichaExtension) : nullptr;
}

CatalogosFormula::CatalogosFormula(QObject* parent, bool conDescripciones)
    : QObject(parent), m_conDescripciones(conDescripciones)
{
}

// The three values are stored before any model is refreshed, because PonOrigen reads them from the
// members. Models not yet built are skipped and get the current origin in GetModelo.
void CatalogosFormula::SetOrigen(const ZCMapObjeto* origen, const ZCMapObjeto* tabla, bool conExtensiones)
{
    m_origen = origen;
    m_tabla = tabla;
    m_conExtensiones = conExtensiones;
    for (int c = 0; c < NumeroCatalogos; ++c)
        if (m_modelos[c])
            PonOrigen(ECatalogo(c));
}

// Held in a QPointer, as is the table, so this turns null once the object is deleted.
const ZCMapObjeto* CatalogosFormula::GetOrigen() const { return m_origen; }
const ZCMapObjeto* CatalogosFormula::GetTabla() const { return m_tabla; }

bool CatalogosFormula::HayContenido(ECatalogo catalogo) const
{
    const auto hay = [this](EMITipoMapObjeto kind) {
        // Mostly the own box has some, and nobody goes through all that is seen from there.
        const ZCMapCaja* caja = m_origen ? m_origen->GetCaja() : nullptr;
        const ZCSubcaja* propios = caja ? caja->GetSubcaja(kind) : nullptr;
        return (propios && std::any_of(propios->begin(), propios->end(), SeOfreceEnFormulas)) ||
               (caja && !ObjetosOfrecidos(m_origen, kind).isEmpty());
    };
    switch (catalogo) {
    case Campos: {
        const ZCSubcaja* extensiones = m_conExtensiones ? ExtensionesDe(m_origen) : nullptr;
        return m_tabla || (extensiones && !extensiones->isEmpty());
    }
    case Constantes: return hay(moConstante);
    case VariablesGlobales: return hay(moVariable);
    case VariablesLocales: {
        // Local variables belong to the origin itself, not to its box, so the lookup above does
        // not serve for them.
        const ZCSubcaja* locales = m_origen ? m_origen->GetVariablesLocales() : nullptr;
        return locales && std::any_of(locales->begin(), locales->end(), SeOfreceEnFormulas);
    }
    case FuncionesDll: return hay(moDll);
    case FuncionesProceso: return hay(moFuncion);
    // Operators, standard functions and system variables do not depend on the origin, and
    // PonOrigen does nothing for them either.
    default: return true;
    }
}

// The model is stored before PonOrigen runs, which fetches it from m_modelos. The argument indexes
// that array, so NumeroCatalogos, which GetCatalogo may return, must be ruled out first.
QAbstractItemModel* CatalogosFormula::GetModelo(ECatalogo catalogo)
{
    if (!m_modelos[catalogo]) {
        m_modelos[catalogo] = Crea(catalogo);
        PonOrigen(catalogo);
    }
    return m_modelos[catalogo];
}

CatalogosFormula::ECatalogo CatalogosFormula::GetCatalogo(const QAbstractItemModel* modelo) const
{
    int catalogo = 0;
    // Compares pointers, so a proxy that someone else put over a catalogue is not recognised. The
    // null test is needed because unbuilt slots are null too: without it, a null model would pass
    // for Campos while that slot is empty.
    while (catalogo < NumeroCatalogos && (!modelo || m_modelos[catalogo] != modelo))
        ++catalogo;
    return ECatalogo(catalogo);
}

// Each model gets this object as parent and lives as long as it does. The class chosen here for a
// catalogue must agree with the static_casts in PonOrigen and GetTexto.
QAbstractItemModel* CatalogosFormula::Crea(ECatalogo catalogo)
{
    switch (catalogo) {
    case Campos: return new CamposVivos(this);
    case Constantes: return new ZCMapConstantesModel(true, this);
    // Globals and locals share a class; PonOrigen tells the model which of the two to list.
    case VariablesGlobales:
    case VariablesLocales: return new ZCMapVariablesModel(true, this);
    case VariablesSistema: return new ZCVariablesSistemaModel(this);
    case Operadores: return CreaModeloOperadores(0, this);
    case OperadoresJavaScript: return CreaModeloOperadores(1, this);
    case Funciones: {
        auto* ordenadas = new QSortFilterProxyModel(this);
        // The proxy remembers the sort column and applies it once it has a source, so sorting can
        // be asked for first.
        ordenadas->sort(0);
        ordenadas->setSourceModel(new ZCFuncionesModel(m_conDescripciones, this));
        return ordenadas;
    }
    case FuncionesDll: return new ZCFuncionesDllModel(this);
    case FuncionesProceso: return new ZCFuncionesProcesoModel(this);
    case FuncionesLineal: {
        auto* lineal = new ZCFuncionesModel(true, this);
        lineal->SetVistaLineal(true);
        return lineal;
    }
    // FuncionesCampo is the one catalogue left for this branch.
    default: return CreaModeloFuncionesCampo(this);
    }
}

void CatalogosFormula::PonOrigen(ECatalogo catalogo)
{
    QAbstractItemModel* modelo = m_modelos[catalogo];
    switch (catalogo) {
    case Campos: {
        auto* campos = static_cast<CamposVivos*>(modelo);
        // The model outlives a change of origin, so the previous extensions are removed first. The
        // two lists run in parallel: entry i of one belongs to entry i of the other, so an
        // extension without a table is left out of both.
        campos->IdsFichasExtension.clear();
        campos->TablasFichasExtension.clear();
        if (const ZCSubcaja* extensiones = m_conExtensiones ? ExtensionesDe(m_origen) : nullptr)
            for (const ZCMapObjeto* extension : *extensiones)
                if (ZCMapObjeto* tabla = GetTablaFichaExtension(extension)) {
                    campos->IdsFichasExtension.append(extension->GetIdentificador());
                    campos->TablasFichasExtension.append(tabla);
                }
        campos->setMapTabla(m_tabla, true, false, 0, 0, 0, 0);
        break;
    }
    case Constantes: static_cast<ZCMapConstantesModel*>(modelo)->SetOrigen(m_origen); break;
    case VariablesGlobales: static_cast<ZCMapVariablesModel*>(modelo)->SetOrigen(m_origen, tveGlobales); break;
    case VariablesLocales: static_cast<ZCMapVariablesModel*>(modelo)->SetOrigen(m_origen, tveLocales); break;
    case FuncionesDll: static_cast<ZCFuncionesDllModel*>(modelo)->Init(m_origen ? m_origen->GetCaja() : nullptr); break;
    case FuncionesProceso: static_cast<ZCFuncionesProcesoModel*>(modelo)->SetOrigen(m_origen); break;
    default: break;
    }
}

/// The object of a row, when the catalogue consists of objects.
static const ZCMapObjeto* ObjetoDeFila(const QModelIndex& fila)
{
    // Expects an index already traced back by IndiceDeCatalogo; for a proxy's index, as for an
    // invalid one, both casts fail and the result is null.
    if (const auto* lista = qobject_cast<const ListaObjetosModel*>(fila.model()))
        return lista->GetMapObjeto(fila);
    if (const auto* dll = qobject_cast<const ZCFuncionesDllModel*>(fila.model()))
        return dll->GetMapObjeto(fila);
    return nullptr;
}

QString CatalogosFormula::GetReferencia(ECatalogo catalogo, const QModelIndex& indice) const
{
    const ZCMapObjeto* objeto = ObjetoDeFila(IndiceDeCatalogo(indice));
    // A local variable is written by its identifier alone, without a box, so it has no reference.
    return objeto && catalogo != VariablesLocales ? ReferenciaEnFormula(objeto) : QString();
}

// A lenguaje of 0 asks for the platform's formula language, any other value for script. Branches
// that can finish the text return it; constants, global variables, and functions of libraries and
// processes in the platform's language go on to the shared end, which starts from the stored
// reference.
QString CatalogosFormula::GetTexto(ECatalogo catalogo, const QModelIndex& indice, int lenguaje) const
{
    const QModelIndex fila = IndiceDeCatalogo(indice);
    if (!fila.isValid())
        return QString();
    switch (catalogo) {
    case Campos: {
        const auto* campos = static_cast<const CamposVivos*>(fila.model());
        const ZCMapObjeto* campo = campos->getMapObjeto(fila);
        const QString camino = QString::fromLatin1(campos->getIdCampo(fila, !lenguaje));
        // Below a link to a static table stand its name and its picture.
        const bool inserta = campo && fila.parent().isValid() &&
                             (campo->GetTipo() == moCampo || !camino.endsWith(QLatin1String(".ICON")));
        if (!inserta)
            return QString();
        return lenguaje ? CampoEnScript(campo, camino) : camino;
    }
    case Constantes:
    case VariablesGlobales:
    case VariablesLocales: {
        const ZCMapObjeto* objeto = ObjetoDeFila(fila);
        if (!objeto)
            return QString();
        if (lenguaje)
            return catalogo == Constantes ? ConstanteEnScript(objeto)
                                          : VariableEnScript(objeto, catalogo == VariablesGlobales);
        if (catalogo == VariablesLocales)
            return objeto->GetIdentificador().GetTexto();
        break;
    }
    case VariablesSistema:
        // The row number serves as the variable's number in ZCCalculador, so the model must list
        // the variables in that same order, unsorted.
        return lenguaje ? QStringLiteral("theRegister.%1()")
                              .arg(ZCCalculador::GetNombreFuncionJavaScriptVariableSistema(fila.row()))
                        : ZCCalculador::GetIDVariableSistema(fila.row());
    // The text stands in column 0, whichever column was chosen.
    case Operadores:
    case OperadoresJavaScript:
    case FuncionesCampo: return fila.siblingAtColumn(0).data().toString();
    case Funciones:
    case FuncionesLineal:
        // The cast holds because the index has already left the sorting proxy. Script gets no text
        // for these functions.
        return lenguaje
                   ? QString()
                   : ZCCalculador::GetSintaxFunc(static_cast<const ZCFuncionesModel*>(fila.model())->GetFuncion(fila));
    default:
        if (lenguaje)
            return QString();
    }
    const QString referencia = GetReferencia(catalogo, indice);
    if (referencia.isEmpty())
        return QString();
    QString mostrada;
    // The stored reference names the box by identifier; people see its name instead. A reference
    // that is not empty implies an object, so the parameters below can be asked of it.
    ZCFormula::CambiaIdCajaPorNombreCaja(referencia, mostrada);
    return mostrada + ParametrosEnFormula(ObjetoDeFila(fila));
}

QString CatalogosFormula::GetTextoCompletado(ECatalogo catalogo, const QModelIndex& indice) const
{
    const QString texto = GetTexto(catalogo, indice, 0);
    if (!texto.isEmpty())
        return texto;
    const QModelIndex fila = IndiceDeCatalogo(indice);
    // A row of this catalogue without insertable text is completed as the start of a longer name:
    // a row shown as "calc" gives "dll:calc".
    if (catalogo == FuncionesDll && fila.isValid())
        return QLatin1String("dll:") + fila.data().toString();
    // GetTexto leaves top-level rows empty; completion takes the text such a row keeps under
    // Qt::UserRole.
    if (catalogo == Campos && fila.isValid() && !fila.parent().isValid())
        return fila.data(Qt::UserRole).toString();
    return QString();
}

#include "moc_CatalogosFormula.cpp"
