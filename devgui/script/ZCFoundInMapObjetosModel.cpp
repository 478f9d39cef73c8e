/*
 * Looks for a text in the objects of a box and shows what it finds as a tree of two levels,
 * objects above and their places below. Buscar fills m_resultados and builds all the nodes at once
 * through CargarNodo. The nodes hold raw pointers to the items in m_resultados, so nodes and items
 * must change together, inside a model reset or a row removal. The texts shown are read from the
 * live objects whenever data is asked, with a place known by an int: a property index from zero
 * up, or a negative code for something common to objects.
 */
#include "devgui/script/ZCFoundInMapObjetosModel.h"

#include "core/kinds/Instruccion.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCIdentificadorTotal.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QFont>

namespace {

QString ConNombresDeCaja(const QString& guardado)
{
    QString mostrado;
    ZCFormula::CambiaIdCajaPorNombreCaja(guardado, mostrado);
    return mostrado;
}

/// An instruction is known by what it does.
QString QuienEs(const ZCMapObjeto* objeto)
{
    // Line breaks become spaces because a description must fill one line, both in its row and in
    // the indented chain of GetCadenaDuenos.
    return objeto->GetTipo() == moInstruccion
               ? ConNombresDeCaja(GetDescripcionPublicaInstruccion(objeto)).replace(QLatin1Char('\n'), QLatin1Char(' '))
               : objeto->GetIdentificador().GetTexto();
}

/// Those of a property that has several.
QStringList TextosDeLista(const ZCMapObjeto* objeto, int propiedad)
{
    QStringList textos;
    switch (objeto->GetTipoDeDatoPropiedad(propiedad)) {
    case tdListaTextos: return objeto->Propiedad<QStringList>(propiedad);
    case tdListaFormulas:
        for (const ZCFormula& formula : objeto->Propiedad<QList<ZCFormula>>(propiedad))
            textos.append(formula.GetTexto());
        break;
    case tdListaCampoFormula:
        // A pair makes a single text, such as "A = B + 1", so that both sides stay on one line
        // when GetValor joins the list.
        for (const auto& par : objeto->Propiedad<ZCListaCampoFormula>(propiedad))
            textos.append(par.first.GetTexto() + QLatin1String(" = ") + par.second.GetTexto());
        break;
    default: break;
    }
    return textos;
}

// Takes negative codes only. A code without a case here gets the name of the styles, so a new one
// needs its own case, and another in GetValor if it has a value to show.
EPropiedadComun ComunDe(int sitio)
{
    switch (sitio) {
    case ZCFoundMOItem::sitioNombres: return pcNombre;
    case ZCFoundMOItem::sitioComentarios: return pcComentarios;
    case ZCFoundMOItem::sitioTabla: return pcTablaAsociada;
    case ZCFoundMOItem::sitioIdentificador: return pcIdentificador;
    default: return pcEstilos;
    }
}

} // namespace

ZCFoundInMapObjetosModel::ZCFoundInMapObjetosModel(QObject* parent) : ZCTreeModel(parent)
{
    m_titulosColumnas << ZCMapObjeto::GetNombrePropiedadComun(pcIdentificador)
                      << ZCMapObjeto::GetNombrePropiedadComun(pcNombre);
    // There is no box yet, so this adds no rows and just marks the root as loaded.
    CargarNodo(m_raizArbol);
    connect(GetEstibador(), &ZCMapEstibador::signalObjetoDeleted, this, &ZCFoundInMapObjetosModel::onObjetoDeleted);
}

// Builds the nodes anew from m_resultados, which must hold its new content by then. Call it
// between beginResetModel and endResetModel, as it reports no rows by itself.
void ZCFoundInMapObjetosModel::Reinicia()
{
    m_raizArbol->ReinitRoot(nullptr);
    CargarNodo(m_raizArbol);
}

void ZCFoundInMapObjetosModel::SetCaja(const ZCMapCaja* caja)
{
    // Giving the same box again also drops the results, since nothing is compared here.
    m_caja = caja;
    Limpiar();
}

void ZCFoundInMapObjetosModel::Limpiar()
{
    m_buscado.clear();
    beginResetModel();
    m_resultados.clear();
    Reinicia();
    endResetModel();
}

bool ZCFoundInMapObjetosModel::Buscar(const ZCContenedorMapObjetos* contenedor, bool heredadas, const QString& texto,
                                      Qt::CaseSensitivity cs)
{
    // Kept even when there is no box to search; GetCadenaDuenos reads it to decide whether to name
    // the box.
    m_heredadas = heredadas;
    if (!m_caja)
        return false;
    if (!contenedor)
        contenedor = m_caja;
    m_buscado = texto;
    m_mayusculas = cs;
    beginResetModel();
    // From here until Reinicia the old nodes point to items that have been cleared, so nothing may
    // read the tree in between.
    m_resultados.clear();
    // Only a box can be asked for what it inherits; in any other container the search covers its
    // own objects, whatever the flag says.
    const auto* caja = qobject_cast<const ZCMapCaja*>(contenedor);
    if (heredadas && caja)
        caja->GetAllObjetosByContent(texto, m_resultados, cs);
    else
        contenedor->GetObjetosByContent(texto, m_resultados, cs);
    Reinicia();
    endResetModel();
    return HayResultados();
}

void ZCFoundInMapObjetosModel::onObjetoDeleted(ZCMapObjeto* objeto)
{
    ZCFoundMOItem* item = m_resultados.find(objeto);
    // An object that was not among the results ends here without touching the tree.
    const ZCTreeItem* nodo = item ? m_raizArbol->FindData(item, nodoResultado) : nullptr;
    if (!nodo)
        return;
    // The row is read first because the node is gone after DeleteChild. The item goes last, as the
    // node still points to it.
    const int row = nodo->GetRow();
    beginRemoveRows(QModelIndex(), row, row);
    m_raizArbol->DeleteChild(row);
    m_resultados.deleteItem(item);
    endRemoveRows();
}

// The root gets a node for each item, and the call repeats itself on each of them to add the
// places, so one call on the root loads the whole tree. A place has no object of its own: its int
// is packed into the data pointer, which must never be dereferenced, and data unpacks it the same
// way.
void ZCFoundInMapObjetosModel::CargarNodo(ZCTreeItem* nodo) const
{
    if (m_caja && nodo->GetTipo() == ZCTreeItem::TipoRaiz)
        for (ZCFoundMOItem* item : m_resultados.GetItems())
            CargarNodo(nodo->AddChild(item, nodoResultado));
    else if (nodo->GetTipo() == nodoResultado)
        for (int sitio : static_cast<ZCFoundMOItem*>(nodo->GetData())->sitios)
            nodo->AddChild(reinterpret_cast<void*>(qintptr(sitio)), nodoLugar);
    nodo->SetCargado(true);
}

const ZCMapObjeto* ZCFoundInMapObjetosModel::GetObjetoAt(const QModelIndex& index) const
{
    // Once the box is gone the rows give no object, and so data shows nothing for them.
    if (!m_caja || !index.isValid())
        return nullptr;
    const ZCTreeItem* nodo = GetItem(index);
    if (nodo->GetTipo() == nodoLugar)
        nodo = nodo->GetParent();
    return static_cast<ZCFoundMOItem*>(nodo->GetData())->objeto;
}

QModelIndex ZCFoundInMapObjetosModel::CalculaIndex(int resultado, int lugar)
{
    const QModelIndex padre = resultado >= 0 ? index(resultado, 0) : QModelIndex();
    // CalculaIndex(2, 0) is the first place of the third object. A negative lugar gives an invalid
    // index, not the row of the object.
    return padre.isValid() && lugar >= 0 ? index(lugar, 0, padre) : QModelIndex();
}

bool ZCFoundInMapObjetosModel::HayMasDeUnResultado() const
{
    const QList<ZCFoundMOItem*>& items = m_resultados.GetItems();
    // Places count, not just objects: a single object with the text in two properties is already
    // more than one.
    return items.size() > 1 || (!items.isEmpty() && items.first()->sitios.size() > 1);
}

// What is shown

QVariant ZCFoundInMapObjetosModel::data(const QModelIndex& index, int role) const
{
    const ZCMapObjeto* objeto = GetObjetoAt(index);
    if (!objeto)
        return {};
    const ZCTreeItem* nodo = GetItem(index);
    if (nodo->GetTipo() == nodoResultado)
        return GetDatoResultado(objeto, index.column(), role);
    if (role == Qt::ToolTipRole)
        return QString();
    if (role != Qt::DisplayRole)
        return {};
    const int sitio = int(reinterpret_cast<qintptr>(nodo->GetData()));
    // The second column has the value, the first the name of the property that holds it.
    if (index.column() == 1)
        return GetValor(objeto, sitio);
    if (sitio < 0)
        return ZCMapObjeto::GetNombrePropiedadComun(ComunDe(sitio));
    QString nombre;
    objeto->GetNombrePropiedad(sitio, nombre);
    return nombre;
}

QVariant ZCFoundInMapObjetosModel::GetDatoResultado(const ZCMapObjeto* objeto, int columna, int role) const
{
    switch (role) {
    case Qt::DisplayRole: return columna == 0 ? QuienEs(objeto) : objeto->GetNombres().GetCurrentString(true);
    case Qt::DecorationRole:
        return columna == 0 ? QVariant(GetGestorRecursos()->GetIcono(objeto->GetTipo(), 0)) : QVariant();
    case Qt::ToolTipRole: return columna == 0 ? GetCadenaDuenos(objeto) : QString();
    case Qt::FontRole: {
        QFont fuente;
        fuente.setWeight(QFont::Bold);
        return fuente;
    }
    default: return {};
    }
}

QString ZCFoundInMapObjetosModel::GetCadenaDuenos(const ZCMapObjeto* objeto) const
{
    QList<const ZCMapObjeto*> cadena;
    // Goes up from the object to its outermost owner; prepending puts that owner first.
    for (const ZCMapObjeto* o = objeto; o; o = o->GetObjetoPadre())
        cadena.prepend(o);
    // With inherited boxes searched, the object may belong to another box, so the name of its own
    // goes on top.
    QString texto = m_heredadas && objeto->GetCaja() ? objeto->GetCaja()->GetNombre() + QLatin1Char('\n') : QString();
    for (int i = 0; i < cadena.size(); ++i) {
        QString tipo;
        cadena.at(i)->GetMapInfoNombreSingular(tipo);
        // Each level starts a line three spaces further in: the owner at i = 2 gets six. The first
        // gets no line break, because the box name above brings its own.
        if (i > 0)
            texto += QLatin1Char('\n') + QString(3 * i, QLatin1Char(' '));
        texto += tipo + QLatin1String(": ") + QuienEs(cadena.at(i));
    }
    return texto;
}

QVariant ZCFoundInMapObjetosModel::GetValor(const ZCMapObjeto* objeto, int sitio) const
{
    switch (sitio) {
    case ZCFoundMOItem::sitioNombres: return objeto->GetNombres().GetCurrentString(true);
    case ZCFoundMOItem::sitioComentarios: return objeto->GetComentarios();
    case ZCFoundMOItem::sitioTabla: return GetEstibador()->ObtenerIDLegible(GetIdTablaAsociada(objeto));
    case ZCFoundMOItem::sitioIdentificador: return objeto->GetIdentificador().GetTexto();
    default: break;
    }
    // A common property without a case above, such as the styles, has its name in the first column
    // and an empty value.
    if (sitio < 0)
        return {};
    if (objeto->GetTipo() == moInstruccion && sitio == 0)
        return Extracto(GetDescripcionComandoInstruccion(objeto));

    EMITipoDeDato tipo = objeto->GetTipoDeDatoPropiedad(sitio);
    const QString texto = objeto->variantDataPropiedad(sitio).toString();
    // A parameter is shown according to its resolved type, but its value is still read as text.
    // The flag keeps the cases below from asking Propiedad for a type that the property does not
    // hold.
    const bool esParametro = tipo == tdParametro;
    if (esParametro)
        tipo = objeto->ResuelveTipoDeDatoPropiedad(sitio);
    switch (tipo) {
    case tdReferencia:
        return Extracto(esParametro ? GetEstibador()->ObtenerIDLegible(texto)
                                    : GetEstibador()->ObtenerIDLegible(objeto->Propiedad<ZCIdentificadorRef>(sitio)));
    case tdReferenciaTotal: {
        ZCIdentificadorTotal total;
        if (esParametro)
            total.SetIDCompuesto(texto);
        else
            total = objeto->Propiedad<ZCIdentificadorTotal>(sitio);
        return Extracto(total.ObtenerIDLegibleConTipoObjeto());
    }
    case tdFormula: return Extracto(ConNombresDeCaja(texto));
    case tdListaTextos:
    case tdListaFormulas:
    case tdListaCampoFormula:
        // One text on each line, which lets Extracto pick the one that matches.
        return Extracto(ConNombresDeCaja(esParametro ? texto : TextosDeLista(objeto, sitio).join(QLatin1Char('\n'))));
    default: return Extracto(texto);
    }
}

QString ZCFoundInMapObjetosModel::Extracto(const QString& texto) const
{
    // A text of one line is returned whole. So is one where the search finds nothing, which can
    // happen because the shown text may have names where the stored one has ids.
    const int donde = texto.contains(QLatin1Char('\n')) ? texto.indexOf(m_buscado, 0, m_mayusculas) : -1;
    if (donde < 0)
        return texto;
    // In "ab\ncd x\nef" a search for "x" hits at 6; the break before it is at 2 and the next at 7,
    // so characters 3 to 6 give "...cd x...". A hit at 0 is apart because lastIndexOf takes -1 as
    // the last character and would search from the end.
    const int inicio = donde == 0 ? 0 : texto.lastIndexOf(QLatin1Char('\n'), donde - 1) + 1;
    int final = texto.indexOf(QLatin1Char('\n'), donde);
    if (final < 0)
        final = texto.size();
    return QStringLiteral("...%1...").arg(texto.mid(inicio, final - inicio).trimmed());
}

#include "moc_ZCFoundInMapObjetosModel.cpp"
