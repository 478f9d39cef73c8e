/*
 * Builds the tree of what a view shows and gives each element a dotted path. Loading the root
 * fixes two anchor nodes, the subject and the start frame, and paths are written and resolved
 * relative to them. CargarNodo then fills other nodes by type, mostly through AddNodosHijoPVC,
 * which knows the contents of each kind of view. Nodes keep plain pointers to the map objects, so
 * those must outlive the tree. The display functions read everything from the node type and that
 * pointer.
 */
#include "devgui/pickers/ZCControlesTreeModel.h"

#include "core/kinds/BlocFormularios.h"
#include "core/kinds/Control.h"
#include "core/kinds/Dock.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/MultiVista.h"
#include "core/kinds/Rejilla.h"
#include "core/kinds/Subcontrol.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QFont>

static QString SingularDe(EMITipoMapObjeto kind)
{
    QString nombre;
    ZCMapObjeto::GetMapInfoNombreSingular(kind, nombre);
    return nombre;
}

// Null for the status bar, the one element that is added without an object, so callers that may
// meet it must check.
static const ZCMapObjeto* ObjetoDeNodo(const ZCTreeItem* nodo)
{
    return static_cast<const ZCMapObjeto*>(nodo->GetData());
}

/// Controls that hold forms.
static bool TieneSubformularios(EMITipoControl tipo)
{
    return tipo == ctSeparadorDeFormularios || tipo == ctCajaDeFormularios || tipo == ctPilaDeFormularios ||
           tipo == ctSplitter;
}

/// What a data view shows: the last of its chain of objects.
static ZCIdentificadorTotal GetMostradoPorControl(const ZCMapObjeto* control)
{
    QList<ZCIdentificadorTotal> cadena;
    GetIdObjetosControl(control, cadena);
    return cadena.isEmpty() ? ZCIdentificadorTotal() : cadena.last();
}

ZCControlesTreeModel::ZCControlesTreeModel(const ZCMapObjeto* sujeto, bool soloContenedores, bool columnas,
                                           QObject* parent)
    : ZCTreeModel(parent), m_sujeto(sujeto), m_soloContenedores(soloContenedores), m_columnas(columnas)
{
    m_titulosColumnas << ZCMapObjeto::GetNombrePropiedadComun(pcIdentificador)
                      << ZCMapObjeto::GetNombrePropiedadComun(pcNombre) << tr("Tipo de control") << tr("Origen");
    // GetSenda and GetIndexIDCompuesto use the anchor nodes without loading them, so they have to
    // be set before the first call. The members read by CargaRaiz are already initialised here.
    rowCount(); // loads the root, which finds subject and frame
}

void ZCControlesTreeModel::CargaRaiz() const
{
    if (!m_sujeto)
        return;
    auto* sujeto = const_cast<ZCMapObjeto*>(m_sujeto);
    if (m_sujeto->GetTipo() == moMarco) {
        // With a frame as subject both anchors are the same node. GetSenda then treats it as the
        // subject, so a dock in it is named DOCK1, without a leading dot or the name of the frame.
        m_nodoSujeto = m_nodoMarco = m_raizArbol->AddChild(sujeto, NodoMarco);
        return;
    }
    if (m_sujeto->EsAparcable())
        m_nodoSujeto = m_raizArbol->AddChild(sujeto, NodoSujeto);
    // The frame is searched in the subject's own box. Without a box, or without such a frame in
    // it, the tree has no frame branch and m_nodoMarco stays null.
    const ZCMapCaja* caja = m_sujeto->GetCaja();
    if (ZCMapObjeto* marco = caja ? caja->GetObjeto(moMarco, QLatin1String("AUTOEXEC")) : nullptr)
        m_nodoMarco = m_raizArbol->AddChild(marco, NodoMarco);
}

void ZCControlesTreeModel::CargarNodo(ZCTreeItem* nodo) const
{
    if (nodo == m_raizArbol) {
        CargaRaiz();
        return;
    }
    const ZCMapObjeto* objeto = ObjetoDeNodo(nodo);
    switch (nodo->GetTipo()) {
    case NodoSujeto:
    case NodoVista: AddNodosHijoPVC(nodo, objeto); break;
    case NodoControl: CargaControl(nodo, objeto); break;
    case NodoFormulario: AddNodosHijoPVC(nodo, GetMapObjetoFormularioSubcontrol(objeto)); break;
    case NodoMarco:
        if (const ZCSublista* docks = objeto->GetSublista(moDock))
            for (ZCMapObjeto* dock : *docks) {
                const EMITipoMapObjeto kind = GetIdObjetoDock(dock).GetTipo();
                // When only containers are wanted, a dock counts only if it shows a form;
                // otherwise all docks are listed except those showing a moCesta.
                if (m_soloContenedores ? kind == moFormulario : kind != moCesta)
                    nodo->AddChild(dock, NodoDock);
            }
        nodo->AddChild(nullptr, NodoBarraEstado)->SetCargado(true);
        break;
    case NodoDock:
        if (GetIdObjetoDock(objeto).GetTipo() == moFormulario)
            AddNodosHijoPVC(nodo, GetIdObjetoDock(objeto).GetMapObjeto());
        break;
    default: break;
    }
}

void ZCControlesTreeModel::CargaControl(ZCTreeItem* nodo, const ZCMapObjeto* control) const
{
    if (GetTipoControl(control) == ctVistaDeDatos) {
        // The view shown gets no node of its own: its elements hang directly from the control. A
        // path therefore reads CONTROL.COLUMN, with no part for the grid between them. The same
        // holds for the form of a page and the form of a dock.
        AddNodosHijoPVC(nodo, GetMostradoPorControl(control).GetMapObjeto());
        return;
    }
    const ZCSublista* paginas =
        TieneSubformularios(GetTipoControl(control)) ? control->GetSublista(moSubcontrol) : nullptr;
    if (paginas)
        for (ZCMapObjeto* pagina : *paginas)
            nodo->AddChild(pagina, NodoFormulario);
}

// Adds the contents of a view below a node that already stands for it or for what shows it. A null
// view is accepted, so callers can pass on a reference that did not resolve; the node then simply
// stays without children.
void ZCControlesTreeModel::AddNodosHijoPVC(ZCTreeItem* nodo, const ZCMapObjeto* vista) const
{
    if (!vista)
        return;
    switch (vista->GetTipo()) {
    case moRejilla:
        // The flag is part of the loop condition, so without m_columnas a grid has no children.
        for (int i = 0; m_columnas && i < NumeroColumnasRejilla(vista); ++i)
            nodo->AddChild(GetColumnaRejilla(vista, i), NodoColumna)->SetCargado(true);
        break;
    case moFormulario:
        if (const ZCSublista* controles = vista->GetSublista(moControl))
            for (const ZCMapObjeto* control : *controles)
                AddNodoControl(nodo, control);
        break;
    case moMultiVista: {
        QList<ZCIdentificadorTotal> vistas;
        // In the other modes the list stays empty and the multi-view has no children.
        if (GetModoMultiVista(vista) == mviMultiObjeto)
            GetIdObjetosMultiVista(vista, vistas);
        for (const ZCIdentificadorTotal& id : qAsConst(vistas))
            AddNodoVista(nodo, id.GetMapObjeto());
        break;
    }
    case moBlocFormularios:
        AddNodoVista(nodo, GetEstibador()->GetObjeto(moFormulario, GetFormularioBlocFormularios(vista)));
        break;
    default: break;
    }
}

// Refuses a view that already stands above the new node. If A shows B and B shows A, the tree gets
// A and B below it, and the second A is dropped. The walk upwards stops at the first node that is
// neither view nor subject: controls, pages and docks are filled only on demand, so a repetition
// through them grows one level at a time.
void ZCControlesTreeModel::AddNodoVista(ZCTreeItem* nodo, ZCMapObjeto* vista) const
{
    if (!vista)
        return;
    // A view's content is made at once with it: one that contains itself would have no end.
    for (const ZCTreeItem* n = nodo; n->GetTipo() == NodoVista || n->GetTipo() == NodoSujeto; n = n->GetParent())
        if (n->GetData() == vista)
            return;
    ZCTreeItem* hijo = nodo->AddChild(vista, NodoVista);
    // Marked as loaded because the next call fills it now; a later load would add the same
    // children again.
    hijo->SetCargado(true);
    AddNodosHijoPVC(hijo, vista);
}

void ZCControlesTreeModel::AddNodoControl(ZCTreeItem* nodo, const ZCMapObjeto* control) const
{
    const EMITipoControl tipo = GetTipoControl(control);
    // Controls that hold something are listed in both modes. The others appear only when
    // everything is wanted, and layouts and spacers not even then.
    const bool contiene = tipo == ctVistaDeDatos || TieneSubformularios(tipo);
    if (contiene || (!m_soloContenedores && tipo != ctLayout && tipo != ctEspaciador))
        nodo->AddChild(const_cast<ZCMapObjeto*>(control), NodoControl);
}

// Paths

static QString GetIdDeNodo(const ZCTreeItem* nodo)
{
    const ZCMapObjeto* objeto = ObjetoDeNodo(nodo);
    return objeto ? objeto->GetIdentificador().GetTexto() : QStringLiteral("STATUS_BAR");
}

// Joins identifiers from the anchor down. Below the subject the path starts with the element
// itself, as in CONTROL.COLUMN. The root contributes an empty text, so a dock of the frame becomes
// .AUTOEXEC.DOCK1, and the leading dot tells the two kinds apart.
QString ZCControlesTreeModel::GetSenda(const ZCTreeItem* nodo) const
{
    if (nodo == m_raizArbol || nodo == m_nodoSujeto)
        return {};
    const ZCTreeItem* padre = nodo->GetParent();
    return padre == m_nodoSujeto ? GetIdDeNodo(nodo) : GetSenda(padre) + QLatin1Char('.') + GetIdDeNodo(nodo);
}

void ZCControlesTreeModel::GetIDCompuesoAt(const QModelIndex& indice, QString& senda) const
{
    senda = m_sujeto ? GetSenda(GetItem(indice)) : QString();
}

QModelIndex ZCControlesTreeModel::GetIndexIDCompuesto(const QString& senda)
{
    if (senda.isEmpty())
        return GetIndex(m_nodoSujeto);
    const bool desdeMarco = senda.startsWith(QLatin1Char('.'));
    const ZCTreeItem* nodo = desdeMarco ? m_nodoMarco : m_nodoSujeto;
    QStringList partes;
    PartirIDCampo(desdeMarco ? senda.mid(1) : senda, partes);
    // The first part of a path from the frame must be the frame's own identifier. The comparison
    // also removes it, so .AUTOEXEC.DOCK1 leaves just DOCK1 for the search below. The emptiness
    // test has to come before takeFirst, which needs an element.
    if (!nodo || partes.isEmpty() || (desdeMarco && partes.takeFirst() != GetIdDeNodo(nodo)))
        return {};
    // Only the frame itself was named.
    if (partes.isEmpty())
        return GetIndex(nodo);
    bool hallada = false;
    for (const QString& parte : qAsConst(partes)) {
        // Reset for each part, so the result depends on the last one. With A.X.B and no X below A,
        // the search stays at A and finds B there; with A.X the result is invalid.
        hallada = false;
        rowCount(GetIndex(nodo)); // loads it
        for (const ZCTreeItem* hijo : nodo->GetChilds())
            if (GetIdDeNodo(hijo) == parte) {
                nodo = hijo;
                hallada = true;
                break;
            }
    }
    return hallada ? GetIndex(nodo) : QModelIndex();
}

// What is shown

QString ZCControlesTreeModel::GetTipoVisible(const ZCTreeItem* nodo) const
{
    const ZCMapObjeto* objeto = ObjetoDeNodo(nodo);
    switch (nodo->GetTipo()) {
    case NodoControl: {
        const EMITipoControl tipo = GetTipoControl(objeto);
        const QString texto = GetDescripcionTipoControl(tipo);
        if (tipo != ctVistaDeDatos)
            return texto;
        const ZCIdentificadorTotal id = GetMostradoPorControl(objeto);
        const ZCMapObjeto* mostrado = id.GetMapObjeto();
        // A data view adds the kind of what it shows. A question mark means that an object is
        // named but cannot be found; when none is named, nothing follows the colon.
        return texto + QLatin1String(": ") +
               (mostrado       ? SingularDe(mostrado->GetTipo())
                : id.IsEmpty() ? QString()
                               : QStringLiteral("?"));
    }
    case NodoFormulario: return SingularDe(moFormulario);
    case NodoDock: return SingularDe(GetIdObjetoDock(objeto).GetTipo());
    case NodoBarraEstado: return SingularDe(moToolbar);
    case NodoColumna: return {};
    default: return SingularDe(objeto->GetTipo());
    }
}

// First replaces the node's object with the one whose data origin counts: the view itself, what a
// data view shows, or the main object of a page. The rest, and references that do not resolve, end
// up null and give an empty text.
QString ZCControlesTreeModel::GetOrigenVisible(const ZCTreeItem* nodo) const
{
    const ZCMapObjeto* objeto = ObjetoDeNodo(nodo);
    switch (nodo->GetTipo()) {
    case NodoSujeto:
    case NodoVista: break;
    case NodoControl:
        objeto = GetTipoControl(objeto) == ctVistaDeDatos ? GetMostradoPorControl(objeto).GetMapObjeto() : nullptr;
        break;
    case NodoFormulario: objeto = objeto->GetObjetoPrincipal(); break;
    default: objeto = nullptr;
    }
    ZCIdentificadorRef tabla;
    const EMIOrigenDeDatos origen = objeto ? objeto->GetOrigen(tabla) : odNinguno;
    return origen == odNinguno ? QString()
                               : tr("%1: %2").arg(GetDescripcionOrigenDeDatos(origen), tabla.ObtenerIDLegible());
}

QVariant ZCControlesTreeModel::data(const QModelIndex& indice, int rol) const
{
    if (!indice.isValid())
        return {};
    const ZCTreeItem* nodo = GetItem(indice);
    const ZCMapObjeto* objeto = ObjetoDeNodo(nodo);
    if (rol == Qt::DisplayRole) {
        switch (indice.column()) {
        case 0: return GetIdDeNodo(nodo);
        case 1: return objeto ? objeto->GetNombre() : tr("Barra de estado");
        case 2: return GetTipoVisible(nodo);
        default: return GetOrigenVisible(nodo);
        }
    }
    if (rol == Qt::FontRole) {
        QFont fuente;
        // Tested first, so the origin column is italic in each row and the bold of subject and
        // frame applies only to the other columns.
        if (indice.column() == 3)
            fuente.setItalic(true);
        else if (nodo->GetTipo() == NodoSujeto || nodo->GetTipo() == NodoMarco)
            fuente.setBold(true);
        else
            return {};
        return fuente;
    }
    if (rol != Qt::DecorationRole || indice.column() != 0)
        return {};
    if (nodo->GetTipo() == NodoControl) {
        QString ruta;
        GetMimeSourceIcosTipoControl(GetTipoControl(objeto), ruta);
        return GetGestorRecursos()->GetIconoDeRuta(ruta);
    }
    // The null test must come first, since both other branches use the object. A dock takes the
    // icon of what it shows.
    return GetGestorRecursos()->GetIcono(!objeto                       ? moToolbar
                                         : nodo->GetTipo() == NodoDock ? GetIdObjetoDock(objeto).GetTipo()
                                                                       : objeto->GetTipo());
}

#include "moc_ZCControlesTreeModel.cpp"
