/*
 * Searches and replaces a text in the script files and JavaScript handlers of a box, and shows
 * what it finds as a tree of two levels: a row for each file or handler, and below it one for each
 * place. A search gathers its results apart, and Pon then swaps them in within a model reset.
 * `m_resultados` owns the ZCFoundInFile objects; the tree nodes and the keys of `m_lineas` are
 * plain pointers to them, so these must go whenever the results do. Lines of files are cached
 * until the bank changes, while those of handlers are read afresh.
 */
#include "devgui/script/ZCFoundInFilesModel.h"

#include "core/kinds/EventoSlot.h"
#include "core/model/AvisosBanco.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"
#include "devgui/script/ZCBankDirModel.h"
#include "devgui/script/ZCEditScript.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QFont>

namespace {

/// Calls `f` with each handler in JavaScript that an object of the box holds, and that object.
template<class F>
void CadaEventoConScript(const ZCMapCaja* caja, F f)
{
    // Goes kind by kind, passing over those that cannot hold handlers and those for which the box
    // has no subbox.
    for (int kind = 0; kind < moNumeroDeTipos; ++kind) {
        const auto tipo = EMITipoMapObjeto(kind);
        if (!ZCMapObjeto::EsSubObjetoDelObjeto(tipo, moEventoSlot) || !caja->GetSubcaja(tipo))
            continue;
        for (ZCMapObjeto* principal : *caja->GetSubcaja(tipo))
            if (const ZCSubcaja* eventos = principal->GetSubcaja(moEventoSlot))
                for (ZCMapObjeto* evento : *eventos)
                    if (GetLenguajeEventoSlot(evento) == 1)
                        f(evento, principal);
    }
}

QFont FuenteNodo(bool negrita)
{
    QFont fuente;
    fuente.setWeight(negrita ? QFont::Bold : QFont::Normal);
    return fuente;
}

} // namespace

ZCFoundInFilesModel::ZCFoundInFilesModel(QObject* parent) : ZCTreeModel(parent)
{
    m_titulosColumnas << tr("Fichero") << tr("Línea");
    CargarNodo(m_raizArbol);
    // The whole cache goes, whichever item has changed; GetLinea fills it again as rows are drawn.
    const auto olvida = [this] { m_lineas.clear(); };
    connect(GetAvisosBanco(), &AvisosBanco::modificado, this, olvida);
    connect(GetAvisosBanco(), &AvisosBanco::borrado, this, olvida);
    connect(GetEstibador(), &ZCMapEstibador::signalObjetoDeleted, this, &ZCFoundInFilesModel::onObjetoDeleted);
}

ZCFoundInFilesModel::~ZCFoundInFilesModel() = default;

void ZCFoundInFilesModel::Pon(Resultados&& resultados, const QString& buscado)
{
    // The old ZCFoundInFile objects are freed by the move below, while nodes still point to them.
    // The reset keeps views away until the root has been built anew. The cache goes too, as a new
    // object could get the address of an old one and be taken for it.
    beginResetModel();
    m_lineas.clear();
    m_resultados = std::move(resultados);
    m_buscado = buscado;
    m_raizArbol->ReinitRoot(nullptr);
    CargarNodo(m_raizArbol);
    endResetModel();
}

void ZCFoundInFilesModel::SetCaja(const ZCMapCaja* caja)
{
    // Results of the former box are dropped along with it.
    m_caja = caja;
    Pon({}, QString());
}

void ZCFoundInFilesModel::Limpiar() { Pon({}, QString()); }

void ZCFoundInFilesModel::Busca(const ZCMapCaja* caja, const QString& texto, Qt::CaseSensitivity cs,
                                Resultados& resultados) const
{
    QList<ZCFoundInFile*> enFicheros;
    caja->GetBank().BuscarEnContenidoFiles(texto, enFicheros, cs);
    // The bank hands over plain pointers, and from here on the results own them.
    for (ZCFoundInFile* hallado : qAsConst(enFicheros))
        resultados.push_back({std::unique_ptr<ZCFoundInFile>(hallado)});
    CadaEventoConScript(caja, [&](const ZCMapObjeto* evento, const ZCMapObjeto* principal) {
        // Made before the search, which writes the lines it finds into it. Without a match it is
        // freed on leaving.
        auto hallado =
            std::make_unique<ZCFoundInFile>(principal->GetTipo(), principal->GetFullID(), evento->GetIdentificador());
        if (BuscarEnScriptText(GetFileScriptEventoSlot(evento), texto, cs, hallado.get()))
            resultados.push_back({std::move(hallado), evento, principal});
    });
}

bool ZCFoundInFilesModel::BuscarEnContenidoFiles(const QString& texto, Qt::CaseSensitivity cs, bool heredadas)
{
    if (!m_caja)
        return false;
    QList<const ZCMapCaja*> cajas{m_caja};
    if (heredadas)
        m_caja->GetAllCajasHeredadas(cajas);
    Resultados resultados;
    for (const ZCMapCaja* caja : qAsConst(cajas))
        Busca(caja, texto, cs, resultados);
    // Done even when nothing was found, so that an earlier search does not stay on show.
    Pon(std::move(resultados), texto);
    return HayResultados();
}

bool ZCFoundInFilesModel::ReemplazarEnContenidoFiles(const QString& texto, Qt::CaseSensitivity cs, const QString& nuevo)
{
    // All refusals come before the first change. Only this box is written to; inherited ones are
    // left alone.
    if (!m_caja || texto.isEmpty() || !SePuedeEditar(m_caja.data(), true))
        return false;
    // The model keeps the box as const; this is reached once the box is known to be editable.
    auto* caja = const_cast<ZCMapCaja*>(m_caja.data());
    Resultados resultados;
    QList<ZCFoundInFile*> enFicheros;
    caja->GetBank().ReemplazarEnContenidoFiles(texto, enFicheros, cs, nuevo);
    for (ZCFoundInFile* hallado : qAsConst(enFicheros))
        resultados.push_back({std::unique_ptr<ZCFoundInFile>(hallado)});
    CadaEventoConScript(caja, [&](ZCMapObjeto* evento, const ZCMapObjeto* principal) {
        auto hallado =
            std::make_unique<ZCFoundInFile>(principal->GetTipo(), principal->GetFullID(), evento->GetIdentificador());
        QString script = GetFileScriptEventoSlot(evento);
        if (!ReemplazarEnScriptText(script, texto, cs, nuevo, hallado.get()))
            return;
        resultados.push_back({std::move(hallado), evento, principal});
        // The step and the notice are opened before the handler changes and end with this call, so
        // they enclose one handler. Without `m_getPila` there is no undo stack to give.
        const PasoEdicion paso(ZCEditScript::m_getPila ? ZCEditScript::m_getPila(evento) : nullptr, evento,
                               ZCUndoCommandMO::cambioModificar);
        const Anuncio anuncio = Anuncio::Modificacion(evento, EventoSlot_Script);
        SetFileScriptEventoSlot(evento, script);
    });
    // The new text becomes the one searched for, so that SigueTexto can follow the places by what
    // now stands there.
    Pon(std::move(resultados), nuevo);
    return HayResultados();
}

void ZCFoundInFilesModel::SigueTexto(const ZCBankFile* fichero, const ZCMapObjeto* evento, const QString& texto)
{
    // Files are matched by path and handlers by pointer. Given neither, nothing matches.
    for (const Resultado& resultado : m_resultados)
        if (fichero ? resultado.hallado->ruta == fichero->GetFullPath() : evento && resultado.evento == evento)
            SigueScriptText(texto, m_buscado, resultado.hallado.get());
}

void ZCFoundInFilesModel::onObjetoDeleted(ZCMapObjeto* objeto)
{
    // Backwards, because a removal shifts the rows behind it: with row 3 of five gone, row 4
    // becomes 3, and it has been looked at already.
    for (int i = int(m_resultados.size()) - 1; i >= 0; --i) {
        const Resultado& resultado = m_resultados.at(size_t(i));
        // An object that goes takes the results of all its handlers, so the loop does not stop at
        // the first match.
        if (resultado.evento != objeto && resultado.principal != objeto)
            continue;
        beginRemoveRows(QModelIndex(), i, i);
        // The node goes before the result, which owns the data that the node points to.
        m_raizArbol->DeleteChild(i);
        m_resultados.erase(m_resultados.begin() + i);
        endRemoveRows();
    }
}

// The tree

void ZCFoundInFilesModel::CargarNodo(ZCTreeItem* nodo) const
{
    // Loads everything at once: the root adds a node per result, and the call on that node adds
    // its places.
    if (m_caja && nodo->GetTipo() == ZCTreeItem::TipoRaiz) {
        for (const Resultado& resultado : m_resultados)
            CargarNodo(nodo->AddChild(resultado.hallado.get(), nodoResultado));
    } else if (nodo->GetTipo() == nodoResultado) {
        // Places share the data pointer of their result; their row tells which of its lines they
        // stand for.
        const int lugares = static_cast<ZCFoundInFile*>(nodo->GetData())->lineas.size();
        for (int i = 0; i < lugares; ++i)
            nodo->AddChild(nodo->GetData(), nodoLugar);
    }
    nodo->SetCargado(true);
}

const ZCFoundInFile* ZCFoundInFilesModel::getFoundInFile(const QModelIndex& index) const
{
    // Serves both levels, as a place carries the same pointer as its result.
    return index.isValid() ? static_cast<ZCFoundInFile*>(GetItem(index)->GetData()) : nullptr;
}

ZCFoundInFile* ZCFoundInFilesModel::getFoundInFile(const QModelIndex& index)
{
    return const_cast<ZCFoundInFile*>(qAsConst(*this).getFoundInFile(index));
}

ZCMapObjeto* ZCFoundInFilesModel::GetEvento(const ZCFoundInFile* hallado) const
{
    // `moNinguno` marks a result in a file. A handler is looked up by its identifiers, so one that
    // has gone gives null.
    const ZCMapObjeto* principal =
        hallado->kind == moNinguno ? nullptr : GetEstibador()->GetObjeto(hallado->kind, hallado->ref);
    return principal ? principal->GetObjeto(moEventoSlot, hallado->id) : nullptr;
}

QModelIndex ZCFoundInFilesModel::CalculaIndex(int resultado, int lugar)
{
    // A negative number for either gives an invalid index, and so does a place under a result that
    // does not exist.
    const QModelIndex padre = resultado >= 0 ? index(resultado, 0) : QModelIndex();
    return padre.isValid() && lugar >= 0 ? index(lugar, 0, padre) : QModelIndex();
}

int ZCFoundInFilesModel::GetNumeroLugares() const
{
    int lugares = 0;
    for (const Resultado& resultado : m_resultados)
        lugares += resultado.hallado->lineas.size();
    return lugares;
}

// One file with two places is enough.
bool ZCFoundInFilesModel::HayMasDeUnResultado() const { return m_resultados.size() > 1 || GetNumeroLugares() > 1; }

// Cuts the spaces and tabs in front and everything from the first carriage return on: "\t  x =
// 1;\r" becomes "x = 1;". Without a carriage return the rest is kept to its end.
static QByteArray SinBlancosAlrededor(const QByteArray& linea)
{
    int inicio = 0;
    while (inicio < linea.size() && (linea.at(inicio) == ' ' || linea.at(inicio) == '\t'))
        ++inicio;
    const int final = linea.indexOf('\r', inicio);
    return linea.mid(inicio, final < 0 ? -1 : final - inicio);
}

QByteArray ZCFoundInFilesModel::GetLinea(const ZCFoundInFile* hallado, int lugar) const
{
    if (hallado->kind != moNinguno) {
        const ZCMapObjeto* evento = GetEvento(hallado);
        const QList<QByteArray> lineas =
            evento ? GetFileScriptEventoSlot(evento).toUtf8().split('\n') : QList<QByteArray>();
        // Line numbers count from 1, the list from 0. If the handler has gone or has become
        // shorter, value() gives an empty line.
        return SinBlancosAlrededor(lineas.value(hallado->lineas.value(lugar) - 1));
    }
    auto suyas = m_lineas.constFind(hallado);
    if (suyas == m_lineas.constEnd()) {
        const ZCBankItem* item = GetEstibador()->GetFileScript(hallado->ruta);
        // Not put into the cache, so a file that comes back is found the next time.
        if (!item || item->EsCarpeta())
            return QByteArrayLiteral("?");
        // The file is split once for all the places of the result; later rows are served from the
        // cache.
        const QList<QByteArray> todas = static_cast<const ZCBankFile*>(item)->GetContenido().split('\n');
        QList<QByteArray> lineas;
        for (int linea : hallado->lineas)
            lineas.append(SinBlancosAlrededor(todas.value(linea - 1)));
        suyas = m_lineas.insert(hallado, lineas);
    }
    return suyas->value(lugar);
}

QVariant ZCFoundInFilesModel::data(const QModelIndex& index, int role) const
{
    // Without a box there is no data, whatever the index.
    const ZCFoundInFile* hallado = m_caja ? getFoundInFile(index) : nullptr;
    if (!hallado)
        return {};
    const int columna = index.column();
    const bool esLugar = GetItem(index)->GetTipo() == nodoLugar;
    // Results are bold and places normal, in both columns.
    if (role == Qt::FontRole)
        return FuenteNodo(!esLugar);
    if (role == Qt::TextAlignmentRole)
        return columna == 1 ? QVariant(int(Qt::AlignRight | Qt::AlignVCenter)) : QVariant();
    if (!esLugar)
        return GetDatoResultado(hallado, columna, role);
    if (role == Qt::ToolTipRole)
        return QString();
    if (role != Qt::DisplayRole)
        return {};
    // The row of a place is its position in `lineas`: the first column shows the text of that
    // line, the second its number.
    return columna == 0 ? QVariant(GetLinea(hallado, index.row())) : QVariant(hallado->lineas.value(index.row()));
}

QVariant ZCFoundInFilesModel::GetDatoResultado(const ZCFoundInFile* hallado, int columna, int role) const
{
    const bool esEvento = hallado->kind != moNinguno;
    // The second column of a result stays empty, with an empty tooltip.
    if (role == Qt::ToolTipRole && columna != 0)
        return QString();
    if (columna != 0)
        return {};
    switch (role) {
    case Qt::DisplayRole: {
        // Leaves out what stands before the first slash: "a/b/c.js" is shown as "b/c.js".
        if (!esEvento)
            return hallado->ruta.section(QLatin1Char('/'), 1);
        QString caja;
        ZCIdentificadorPrimario id;
        // Splits the reference into box and identifier. The row shows the identifier and that of
        // the handler; the name of the box is left to the tooltip.
        hallado->ref.Partir(caja, id);
        return QStringLiteral("%1/%2").arg(id.GetTexto(), hallado->id.GetTexto());
    }
    case Qt::DecorationRole: {
        ZCBankItem* item = esEvento ? nullptr : GetEstibador()->GetFileScript(hallado->ruta);
        // The file may have gone since the search, and then it gets the default icon.
        if (item)
            return GetGestorRecursos()->GetIconoDeRuta(ZCBankDirModel::GetPathIconItem(item));
        return GetGestorRecursos()->GetIcono(esEvento ? ZCGestorRecursos::tg_carpeta : ZCGestorRecursos::sf_defecto, 0);
    }
    case Qt::ToolTipRole: {
        if (!esEvento)
            return GetEstibador()->ObtenerPathLegibleFileScript(hallado->ruta);
        const ZCMapObjeto* evento = GetEvento(hallado);
        // The handler, too, may have gone since the search.
        if (!evento)
            return QString();
        QString tipoPrincipal, tipoEvento;
        evento->GetObjetoPadre()->GetMapInfoNombreSingular(tipoPrincipal);
        evento->GetMapInfoNombreSingular(tipoEvento);
        return QStringLiteral("%1\n%2: %3\n   %4: %5")
            .arg(evento->GetCaja()->GetNombre(), tipoPrincipal, evento->GetObjetoPadre()->GetIdentificador().GetTexto(),
                 tipoEvento, evento->GetIdentificador().GetTexto());
    }
    default: return {};
    }
}

#include "moc_ZCFoundInFilesModel.cpp"
