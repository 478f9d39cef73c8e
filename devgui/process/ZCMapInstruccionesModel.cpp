/*
 * Presents the lines of instructions as a tree with columns for description, command, six
 * parameters and breakpoint, and writes edits back into them. Edits enter through setData, which
 * opens an undo step, announces the change, hands it to CambiaComando or CambiaParametro and
 * reports the row as changed. PonBloque keeps the rows under a line equal to the lines of its
 * block. Each change also starts a timer, after which Revisa collects the errors that data shows
 * as icon and tooltip.
 */
#include "devgui/process/ZCMapInstruccionesModel.h"

#include "core/kinds/Instruccion.h"
#include "core/kinds/Variable.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/values/ZCEnumList.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/ZCMapDelegate.h"
#include "devgui/process/FilaInstruccion.h"

#include <QApplication>
#include <QStyle>
#include <QVector>

#include <algorithm>

ZCMapInstruccionesModel::ZCMapInstruccionesModel(QObject* parent) : LineasModel(colPunto, parent)
{
    m_titulosColumnas = QStringList{tr("Descripcion"), tr("Comando")};
    // Numbered from 1, as the properties of a line are: the command is 0, so a column minus
    // colComando gives the property.
    for (int n = 1; n <= 6; ++n)
        m_titulosColumnas.append(tr("Parámetro %1").arg(n));
    m_titulosColumnas.append(QStringLiteral("*"));
}

// To be called once, and before the first fill: a second call would connect the signals twice, and
// a reset before the first would start no check.
void ZCMapInstruccionesModel::SetVentana(QUndoStack* pila, ZCView* vista)
{
    m_pila = pila;
    m_vista = vista;
    // Starting a running timer sets it back, so a burst of changes costs one check: after changes
    // at 0, 50 and 100 ms it runs at about 300.
    m_porRevisar.setSingleShot(true);
    m_porRevisar.setInterval(200);
    connect(&m_porRevisar, &QTimer::timeout, this, &ZCMapInstruccionesModel::Revisa);
    const auto revisa = [this] { m_porRevisar.start(); };
    connect(this, &QAbstractItemModel::modelReset, this, revisa);
    connect(this, &QAbstractItemModel::dataChanged, this, revisa);
    connect(this, &QAbstractItemModel::rowsInserted, this, revisa);
    connect(this, &QAbstractItemModel::rowsRemoved, this, revisa);
}

static void RecogeErrores(const ZCMapObjeto* objeto, const ZCMapErrorInfo& info,
                          QHash<const ZCMapObjeto*, QString>& errores)
{
    QStringList textos;
    for (const auto& error : info.GetErroresPropiedades())
        textos += error.second;
    // All messages of a line make one text, a message to a row, which becomes its tooltip.
    if (!textos.isEmpty())
        errores.insert(objeto, textos.join(QLatin1Char('\n')));
    // The error info mirrors the tree of objects by type and identifier. An entry whose object
    // isn't found is skipped along with all below it.
    for (const ZCMapErrorInfo* dentro : info.GetSubObjetos())
        if (const ZCMapObjeto* linea = objeto->GetObjeto(dentro->GetTipo(), dentro->GetIdentificador()))
            RecogeErrores(linea, *dentro, errores);
}

void ZCMapInstruccionesModel::Revisa()
{
    QHash<const ZCMapObjeto*, QString> errores;
    if (m_objeto) {
        ZCMapErrorInfo info(m_objeto->GetTipo(), m_objeto->GetIdentificador(), nullptr);
        if (m_objeto->GetErrores(&info))
            RecogeErrores(m_objeto, info, errores);
    }
    // Painting is asked for only if something differs. The signal is one of its own because
    // dataChanged would start the timer again.
    if (errores == m_errores)
        return;
    m_errores = errores;
    emit revisado();
}

// Cells

int ZCMapInstruccionesModel::GetPropiedadMapInfo(const QModelIndex& index) const
{
    const int columna = index.column();
    // -1 means that the cell can't be edited: description, breakpoint or no line at all. The
    // column colComando + 3 gives 3, the third parameter.
    return GetInstruccion(index) && columna > colDescripcion && columna < colPunto ? columna - colComando : -1;
}

QVariant ZCMapInstruccionesModel::data(const QModelIndex& index, int role) const
{
    const ZCMapObjeto* o = GetInstruccion(index);
    if (!o)
        return {};
    if (index.column() == colDescripcion) {
        // An error replaces only the icon and the tooltip; for the other roles the text stays
        // empty and the line answers as usual.
        const QString error = role == Qt::ToolTipRole || role == Qt::DecorationRole ? m_errores.value(o) : QString();
        if (error.isEmpty())
            return GetFilaInstruccion(o, role);
        return role == Qt::ToolTipRole ? QVariant(error)
                                       : QApplication::style()->standardIcon(QStyle::SP_MessageBoxWarning);
    }
    if (index.column() == colPunto)
        return GetPuntoInstruccion(o, role);
    const int n = index.column() - colComando; // the parameter; 0 is the command
    switch (role) {
    case Qt::FontRole:
    case Qt::ForegroundRole: return GetFilaInstruccion(o, role);
    // The stored value, as setData compares it with a new one. The text for display may differ
    // from it, see formulas below.
    case Qt::EditRole: return n == 0 ? QVariant(int(GetComandoInstruccion(o))) : GetParamInstruccion(o, n);
    case Qt::DisplayRole: break;
    default: return {};
    }
    if (n == 0)
        return GetDescripcionComandoInstruccion(o);
    // Columns beyond the parameters of the command stay blank: with a command of two, those from 3
    // to 6.
    if (n > GetNumeroParametrosComandoInstruccion(o))
        return {};
    QString texto = GetParamInstruccion(o, n);
    if (o->ResuelveTipoDeDatoPropiedad(n) == tdFormula)
        ZCFormula::CambiaIdCajaPorNombreCaja(GetParamInstruccion(o, n), texto);
    return texto;
}

Qt::ItemFlags ZCMapInstruccionesModel::flags(const QModelIndex& index) const
{
    // The free space under the rows has no valid index, and lines may be dropped there.
    if (!index.isValid())
        return Qt::ItemIsDropEnabled;
    const Qt::ItemFlags base = QAbstractItemModel::flags(index);
    return GetPropiedadMapInfo(index) >= 0 && SePuedeEditar(m_objeto) ? base | Qt::ItemIsEditable : base;
}

// Changes

bool ZCMapInstruccionesModel::setData(const QModelIndex& index, const QVariant& valor, int role)
{
    ZCMapObjeto* o = GetInstruccion(index);
    const int propiedad = GetPropiedadMapInfo(index);
    if (!o || propiedad < 0 || role != Qt::EditRole || !valor.isValid())
        return false;
    // An unchanged value counts as done, without an undo step that would undo nothing.
    if (index.data(Qt::EditRole) == valor)
        return true;
    // The name for the undo step is read before the change, while the parameter is still that of
    // the present command.
    QString que;
    if (propiedad == 0)
        o->GetNombrePropiedad(0, que);
    else
        que = GetDescripcionParamInstruccion(GetComandoInstruccion(o), propiedad);
    const PasoEdicion paso(m_pila, o, tr("Modificar %1").arg(que));
    if (!paso)
        return false;
    const Anuncio anuncio = Anuncio::Modificacion(o, propiedad, m_vista);
    const bool hecho = propiedad == 0 ? CambiaComando(o, valor) : CambiaParametro(o, propiedad, valor.toString());
    // Also after a failure, so that views show the stored value again. The whole row is reported,
    // as a command changes description and parameters with it.
    AvisaFila(o, false);
    return hecho;
}

bool ZCMapInstruccionesModel::CambiaComando(ZCMapObjeto* o, const QVariant& valor)
{
    if (!SetComandoInstruccion(o, EMIComandoInstruccion(valor.toInt())))
        return false;
    PonBloque(o); // rows of lines that have gone went with them
    return true;
}

/// Which parameters have a value that their list offers.
static QVector<bool> GetOfrecidos(ZCMapObjeto* o)
{
    // One more than there are parameters, so that n is the index; entry 0 stays false and is not
    // used.
    QVector<bool> ofrecidos(GetNumeroParametrosComandoInstruccion(o) + 1);
    for (int n = 1; n < ofrecidos.size(); ++n) {
        const QString valor = GetParamInstruccion(o, n);
        if (valor.isEmpty())
            continue;
        ZCEnumList lista;
        o->GetItemsPropiedad(n, lista);
        const EMITipoDeDato tipo = o->ResuelveTipoDeDatoPropiedad(n);
        // The list holds typed values and the line holds text, so each is turned into the text it
        // would be stored as.
        ofrecidos[n] = std::any_of(lista.valores.cbegin(), lista.valores.cend(), [&](const QVariant& uno) {
            return ZCMapDelegate::VariantToStringVariable(uno, tipo) == valor;
        });
    }
    return ofrecidos;
}

bool ZCMapInstruccionesModel::CambiaParametro(ZCMapObjeto* o, int n, const QString& valor)
{
    const ZCMapObjeto* principal = o->GetObjetoPrincipal();
    const int variables = principal->GetNumeroObjetos(moVariable);
    // Taken before the value changes, to compare with the lists afterwards. Say 1 and 2 were both
    // offered and 1 gets a new value: if the list of 2 no longer has its value, 2 is emptied. A
    // value that was in no list, such as free text, is kept.
    const QVector<bool> antes = GetOfrecidos(o);
    if (!SetParamInstruccion(o, n, valor)) {
        // Only a value that names an existing variable gets an explanation; other refusals just
        // return false.
        const ZCMapObjeto* variable = principal->GetObjeto(moVariable, ZCIdentificadorPrimario(valor));
        if (variable)
            GetGestorMensajes()->Send(
                tr("La variable %1 es de tipo \"%2\" y no sirve aquí")
                    .arg(variable->GetIdentificador().GetTexto(), GetDescripcionTipoVariable(variable)));
        return false;
    }
    // What followed from the former value, as the index from the table, leads nowhere now.
    const QVector<bool> despues = GetOfrecidos(o);
    for (int i = 1; i < despues.size(); ++i)
        if (i != n && antes.at(i) && !despues.at(i))
            SetParamInstruccion(o, i, QString());
    // More variables than before means that storing the value has created one, which other views
    // have to learn of.
    if (principal->GetNumeroObjetos(moVariable) > variables)
        if (ZCMapObjeto* nueva = principal->GetObjeto(moVariable, ZCIdentificadorPrimario(valor)))
            ZCView::NotificaVistas(m_vista, NotificacionInsertado, nueva, nullptr, nullptr, nullptr, nullptr, nullptr);
    return true;
}

void ZCMapInstruccionesModel::PonBloque(const ZCMapObjeto* o)
{
    // Compares position by position and inserts what is missing. Rows A, C and lines A, B, C: B
    // goes in at 1, which moves C to 2, where it fits. Rows of deleted lines must be gone already,
    // for none is removed here.
    ZCTreeItem* item = GetItem(o);
    const ZCSublista* lista = o->GetSublista(moInstruccion);
    for (int i = 0; item && lista && i < lista->size(); ++i)
        if (!item->GetChildAt(i) || item->GetChildAt(i)->GetData() != lista->at(i))
            InsertMapObjeto(lista->at(i), item, i);
}

void ZCMapInstruccionesModel::AvisaFila(const ZCMapObjeto* o, bool conBloque)
{
    const QModelIndex index = GetIndexInstruccion(o);
    if (!index.isValid())
        return;
    // Begins at the line's own index, since the view opens new blocks only for changes reported
    // from column 0.
    emit dataChanged(index, index.siblingAtColumn(colPunto));
    const ZCSublista* lista = conBloque ? o->GetSublista(moInstruccion) : nullptr;
    for (int i = 0; lista && i < lista->size(); ++i)
        AvisaFila(lista->at(i), true);
}

ZCMapObjeto* ZCMapInstruccionesModel::NewInstruccion() { return NewMapObjeto(moInstruccion); }

ZCMapObjeto* ZCMapInstruccionesModel::NewInstruccionHermana(const QModelIndex& index, int posicion)
{
    const ZCMapObjeto* hermana = GetInstruccion(index);
    return hermana ? NewMapObjetoHermano(hermana, posicion) : nullptr;
}

void ZCMapInstruccionesModel::ActivaInstruccion(const QModelIndex& index, bool activa)
{
    ZCMapObjeto* o = GetInstruccion(index);
    if (!o)
        return;
    // Changes the flag of this line alone, but the rows of its block are reported along with it.
    SetDesactivadaInstruccion(o, !activa);
    AvisaFila(o, true);
}

bool ZCMapInstruccionesModel::DeleteMapObjeto(const QModelIndex& index)
{
    // The base class may destroy the line; the QPointer then turns null, which is the answer
    // given. An index without a line returns true as well.
    const QPointer<ZCMapObjeto> o(GetInstruccion(index));
    if (!o || ZCMapObjetoModel::DeleteMapObjeto(index))
        return o.isNull();
    // The line is still there, emptied instead of removed, so its rows are matched to its block
    // again and it is painted anew.
    PonBloque(o);
    AvisaFila(o, false);
    return false;
}

#include "moc_ZCMapInstruccionesModel.cpp"
