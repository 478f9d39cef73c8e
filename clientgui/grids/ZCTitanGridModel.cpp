/*
 * Gives a Qtitan grid the records of a list. For painting, data() goes through GetValor and
 * GetEstilo, which show what has been read and dots for the rest; LectorDeCeldas brings that later
 * and reports it by signals. Sorting, filtering and sums need real values, which LeeParaCalcular
 * reads on the spot. Prepara does so for all rows beforehand and leaves the values in
 * m_preparadas, from where data() answers until Preparado drops them. The row in m_fila and the
 * reader's one record are shared by these ways, so Olvida has to come between them.
 */
#include "clientgui/grids/ZCTitanGridModel.h"

#include "basegui/grid/GridTableView.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCModelXmlWriter.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/records/ImagenVisible.h"
#include "clientgui/session/records/TextoVisible.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/Campo.h"
#include "core/kinds/TitanGrid.h"
#include "core/protocol/ZCProgressModalDialog.h"
#include "core/values/Lectura.h"

#include <QApplication>
#include <QTextDocumentFragment>

using Qtitan::GridModelController;
using Qtitan::GridTableView;

ZCTitanGridModel::ZCTitanGridModel(QObject* padre)
    : ZCModel(padre), m_lector([this](zdir dir, int columna) { LeeAparte(dir, columna); }, this)
{
    m_finDePintura.setSingleShot(true);
    connect(&m_finDePintura, &QTimer::timeout, this, &ZCTitanGridModel::Olvida);
    connect(&m_lector, &LectorDeCeldas::leidas, this, [this](int primera, int ultima) {
        Olvida();
        // Only what is painted: the values for sums have been read in another way.
        emit dataChanged(index(primera, 0), index(ultima, columnCount() - 1), {Qt::DisplayRole});
    });
    // One record has changed: what is cached of it goes, and its row is repainted in all roles, as
    // styles may depend on the change too. A record outside the list has no row to repaint.
    connect(&m_lector, &LectorDeCeldas::cambiada, this, [this](zdir dir) {
        Olvida();
        OlvidaAparte(dir);
        const int fila = m_procesador->GetTabladir().LocalizarDir(dir);
        if (fila >= 0)
            emit dataChanged(index(fila, 0), index(fila, columnCount() - 1));
    });
}

void ZCTitanGridModel::Init(ZCProcesadorListaClient* procesador)
{
    beginResetModel();
    // Has to be set before PonAspecto, which takes the number of columns, their objects and the
    // table from it.
    m_procesador = procesador;
    PonAspecto();
    m_lector.Init(procesador);
    endResetModel();
}

void ZCTitanGridModel::PonAspecto()
{
    // Comes before the columns are cleared, because the row's cached styles point into them. The
    // values in m_aparte go too, as their keys hold column numbers that may now mean another
    // column.
    Olvida();
    m_aparte.clear();
    m_columnas.clear();
    for (int i = 0; i < columnCount(); ++i)
        m_columnas.append(ColumnaResuelta(GetColumnaTitanGrid(m_procesador->m_pMOMain, i), m_procesador->GetTabla()));
}

void ZCTitanGridModel::Recarga()
{
    beginResetModel();
    // The columns stay, since only the records are others. What was read from them must be gone
    // before the views ask again at the end of the reset.
    Olvida();
    m_aparte.clear();
    m_lector.Recarga();
    endResetModel();
}

// Stands here because the dialog that m_progreso owns has to be a complete type where it is
// deleted.
ZCTitanGridModel::~ZCTitanGridModel() = default;

void ZCTitanGridModel::Preparado()
{
    // From here on RolValor reads cell by cell again, and Prepara can work anew: it does nothing
    // while prepared values are there.
    m_preparadas.clear();
    m_progreso.reset();
}

zdir ZCTitanGridModel::GetDir(int fila) const
{
    // The row of a new record lies behind the last one of the list, so it gets 0 as well. That is
    // also its key in m_aparte.
    return fila >= 0 && m_procesador && unsigned(fila) < m_procesador->GetTabladir().count()
               ? m_procesador->GetTabladir().at(unsigned(fila))
               : 0;
}

int ZCTitanGridModel::rowCount(const QModelIndex& padre) const
{
    // A new record under edit counts as one row more: 10 records give 11 rows. Rows have no
    // children, hence 0 below a valid parent.
    return padre.isValid() || !m_procesador ? 0 : int(m_procesador->GetTabladir().count()) + m_filaNueva;
}

int ZCTitanGridModel::columnCount(const QModelIndex& padre) const
{
    return padre.isValid() || !m_procesador ? 0 : NumeroColumnasTitanGrid(m_procesador->m_pMOMain);
}

QVariant ZCTitanGridModel::headerData(int seccion, Qt::Orientation orientacion, int rol) const
{
    const ColumnaResuelta* columna = orientacion == Qt::Horizontal ? GetResuelta(seccion) : nullptr;
    return columna && rol == Qt::DisplayRole ? QVariant(columna->objeto->GetNombre()) : QVariant();
}

// Values

ZCTitanGridModel::Fila& ZCTitanGridModel::GetFila(int fila, bool deVerdad) const
{
    // A row that was fetched for painting may still be on its way, so it does not serve a caller
    // that needs it for good. The other way round it does.
    if (m_fila.n == fila && (m_fila.deVerdad || !deVerdad))
        return m_fila;
    m_fila.n = fila;
    m_fila.deVerdad = deVerdad;
    const bool editada = m_editada && fila == GetFilaEnEdicion();
    // The record under edit shows its unsaved values. Other rows share the reader's one record, so
    // m_fila.ficha is good only until that reads another.
    m_fila.ficha = editada ? m_editada : &m_lector.GetFicha();
    m_fila.estado = editada ? LectorDeCeldas::Leida : m_lector.LeeFila(fila);
    const Lectura lectura;
    // Reads now instead of waiting. If that fails although the reading was complete, the record
    // does not exist; if it was incomplete, nothing is known and the row stays on its way.
    if (deVerdad && m_fila.estado == LectorDeCeldas::EnCamino) {
        if (m_lector.GetFicha().Leer(GetDir(fila)))
            m_fila.estado = LectorDeCeldas::Leida;
        else if (lectura.Completa())
            m_fila.estado = LectorDeCeldas::NoExiste;
    }
    // Null means that the style of a cell has not been worked out for this row.
    m_fila.estilos.fill(nullptr, m_columnas.size());
    // The row lasts for one round of painting: the timer of 0 ms calls Olvida when the event loop
    // gets its turn.
    if (!m_finDePintura.isActive())
        m_finDePintura.start(0);
    return m_fila;
}

QVariant ZCTitanGridModel::GetValor(int fila, int columna, bool deVerdad) const
{
    static const QString enCamino = QStringLiteral("...");
    const ContenidoResuelto& cuerpo = m_columnas.at(columna).cuerpo;
    const LectorDeCeldas::EFila estado = GetFila(fila, deVerdad).estado;
    if (estado != LectorDeCeldas::Leida)
        return estado == LectorDeCeldas::EnCamino ? QVariant(enCamino) : QVariant();
    if (!deVerdad) {
        // What LeeAparte has read for this record and column goes before the record's own fields.
        // Who reads for good passes over it, as it may be dots.
        const auto aparte = m_aparte.constFind({GetDir(fila), columna});
        if (aparte != m_aparte.constEnd()) {
            m_lector.Repasa(aparte.key().first, columna);
            return *aparte;
        }
        if (!m_lector.EstaAqui(cuerpo.camino, *m_fila.ficha, fila, columna))
            return enCamino;
    }
    return Lee(*m_fila.ficha, cuerpo, false);
}

// With paraCalcular the result is meant for comparing and adding: calculations keep their type,
// and a code that counts within a master becomes a list. Without it calculations come as text.
QVariant ZCTitanGridModel::Lee(ZCClientFicha& ficha, const ContenidoResuelto& contenido, bool paraCalcular) const
{
    if (contenido.formula.isEmpty())
        return {};
    if (contenido.ruta.isEmpty()) {
        const ZCDato dato = ficha.GetCalculador()->Calcular(contenido.formula);
        if (!paraCalcular || dato.GetTipo() == ZCDato::Texto)
            return TextoLeido(dato);
        QVariant valor;
        // A number is taken even where IsEmpty() would call it empty. Other empty results stay an
        // invalid QVariant.
        if (dato.GetNumero() || !dato.IsEmpty())
            dato.GetVariant(valor);
        return valor;
    }
    int i = -1;
    // Follows the path through linked records and sets i to the field in the last one, so from
    // here on i belongs to final and not to ficha.
    auto* final = qobject_cast<ZCClientFicha*>(ficha.Sigue(contenido.ruta, i));
    const ZCDisenoTabla::Campo* campo = final ? final->GetRegistro()->GetDiseno().BuscaCampo(i) : nullptr;
    if (!campo)
        return QString();
    // The repair no. 1 of another vehicle is another one.
    if (paraCalcular && campo->enlace == cpMaestro && !campo->ascendientes.isEmpty() && !final->IsEmpty(i)) {
        QVariantList codigo;
        // The ancestors come first: repair 1 of vehicle 7 gives {7, 1} and that of vehicle 8 gives
        // {8, 1}, so the two differ and sort by vehicle.
        for (const int j : campo->ascendientes + QVector<int>{i}) {
            ZCDato parte;
            final->GetCampo(j, parte);
            codigo << (parte.GetNumero() ? QVariant(parte.GetNumero()->toDouble()) : QVariant(parte.GetTexto()));
        }
        return codigo;
    }
    if (contenido.especial)
        return LeeItem(*final, i, contenido.especial == 1);
    QString texto;
    switch (campo->tipo) {
    case tcNumerico:
    case tcFormulaNumerica: {
        ZCDecimal numero;
        final->GetCampo(i, numero);
        // A double and not a formatted text, for painting as well as for sums. As text, 10 would
        // sort before 9.
        return numero.toDouble();
    }
    case tcBooleano:
    case tcFecha:
    case tcHora:
    case tcTiempo:
    case tcFormulaFecha:
    case tcFormulaTiempo: {
        const ZCDato dato = final->GetValorCampo(i);
        if (campo->tipo == tcBooleano)
            return !dato.GetValor().IsZero();
        QVariant valor;
        // An empty date or time stays an invalid QVariant, so that it does not pass for a real
        // one.
        if (!dato.IsEmpty())
            dato.GetVariant(valor);
        return valor;
    }
    default: break;
    }
    if (campo->EsObjeto() && campo->objeto == coDibujo) {
        const QImage imagen = m_lector.LeeDibujo(*final, campo->id);
        return imagen.isNull() ? QVariant(QString()) : imagen;
    }
    final->GetCampo(i, texto);
    return campo->EsObjeto() && campo->objeto == coTextoEnriquecido
               ? QTextDocumentFragment::fromHtml(texto).toPlainText()
               : texto;
}

QVariant ZCTitanGridModel::LeeParaCalcular(int fila, int columna) const
{
    const Fila& datos = GetFila(fila, true);
    // An invalid value stands for a record that is gone, SinLeer() for one that could not be read.
    // The caller must be able to tell them apart.
    if (datos.estado == LectorDeCeldas::NoExiste)
        return {};
    const Lectura lectura;
    const QVariant valor = datos.estado == LectorDeCeldas::Leida
                               ? Lee(*datos.ficha, m_columnas.at(columna).cuerpo, true)
                               : GridModelController::SinLeer();
    // Even a value that has come is dropped when part of its reading failed, or it would go into
    // sums and filters as if it were right.
    return lectura.Completa() ? valor : GridModelController::SinLeer();
}

void ZCTitanGridModel::LeeAparte(zdir dir, int columna)
{
    // Leer below puts another record into the one that m_fila may point to. So the row is
    // forgotten before and after.
    Olvida();
    const Lectura lectura;
    // 0 means the new record, which has no dir yet. A stored one under edit is taken from
    // m_editada, with its unsaved changes, and not read again.
    const bool esEditada = m_editada && (dir ? m_editada->GetDir() == dir : m_filaNueva);
    QVariant valor;
    Puerta([&] {
        if (esEditada || (dir && m_lector.GetFicha().Leer(dir)))
            valor = Lee(esEditada ? *m_editada : m_lector.GetFicha(), m_columnas.at(columna).cuerpo, false);
    });
    if (!lectura.Completa()) // what could not be read is not empty
        valor = m_aparte.value({dir, columna}, QStringLiteral("..."));
    m_aparte.insert({dir, columna}, valor);
    Olvida();
}

const ColumnaResuelta::Estilo& ZCTitanGridModel::GetEstilo(int fila, int columna) const
{
    const ColumnaResuelta& c = m_columnas.at(columna);
    Fila& datos = GetFila(fila, m_leeDeVerdad);
    if (c.estilos.isEmpty() || datos.estado != LectorDeCeldas::Leida)
        return c.normal;
    const ColumnaResuelta::Estilo*& estilo = datos.estilos[columna];
    // The first condition that holds wins, and one without a formula holds at once. When painting,
    // fields still on their way end the search, and the cell takes the normal style for now.
    for (int i = 0; !estilo && i < c.estilos.size(); ++i) {
        const ColumnaResuelta::Estilo& condicion = c.estilos.at(i);
        if (!m_leeDeVerdad && !m_lector.EstaAqui(condicion.camino, *m_fila.ficha, fila, columna))
            break;
        if (condicion.formula.isEmpty() ||
            !m_fila.ficha->GetCalculador()->Calcular(condicion.formula).GetValor().IsZero())
            estilo = &condicion;
    }
    if (!estilo)
        estilo = &c.normal;
    return *estilo;
}

QVariant ZCTitanGridModel::data(const QModelIndex& indice, int rol) const
{
    if (!indice.isValid() || indice.column() >= m_columnas.size() || indice.row() >= rowCount())
        return {};
    const int fila = indice.row(), columna = indice.column();
    // Prepared values answer without touching a record, which keeps sorting and filtering from
    // reading row by row.
    if (rol == GridTableView::RolValor && m_preparadas.contains(columna))
        return m_preparadas[columna].value(fila);
    QVariant dato;
    Puerta([&] {
        switch (rol) {
        case Qt::DisplayRole:
        case Qt::EditRole: dato = GetValor(fila, columna, m_leeDeVerdad); break;
        case Qt::DecorationRole: {
            const ColumnaResuelta::Estilo& estilo = GetEstilo(fila, columna);
            // GetEstilo returns a reference into m_columnas, so the address tells whether a
            // condition has applied. The normal style gives no decoration.
            dato = &estilo == &m_columnas.at(columna).normal ? QVariant() : estilo.fondo;
            break;
        }
        case Qt::FontRole: dato = GetEstilo(fila, columna).fuente; break;
        case Qt::ForegroundRole: dato = GetEstilo(fila, columna).color; break;
        case Qt::TextAlignmentRole: dato = m_columnas.at(columna).alineamiento; break;
        case GridTableView::RolValor:
            dato = LeeParaCalcular(fila, columna);
            if (!dato.isValid())
                dato = QString(); // an empty cell, not one that is on its way
            break;
        case RolExportar:
            // Fetches the row for good and leaves its record in m_fila, on which the formula is
            // then calculated. A row that cannot be read exports nothing.
            if (GetFila(fila, true).estado == LectorDeCeldas::Leida)
                dato = TextoExportado(m_fila.ficha->GetCalculador()->Calcular(m_columnas.at(columna).cuerpo.formula));
            break;
        default: break;
        }
    });
    return dato;
}

// Work over all rows

void ZCTitanGridModel::Prepara(GridTableView& vista)
{
    Qtitan::GridModelController& control = *vista.modelController();
    const QList<int> columnas = control.GetColumnasPorLeer();
    // Values that are already there serve until Preparado drops them.
    if (!m_procesador || columnas.isEmpty() || !m_preparadas.isEmpty())
        return;
    const int n = rowCount();
    const bool ordena = control.CambiaOrdenOFiltro() && control.sortRules().count();
    const bool filtra = control.CambiaOrdenOFiltro() && control.filter()->isActive();
    // The words for the dialog's text. Adding up is named when it has changed, or when there is
    // neither sorting, grouping nor filtering to name.
    QStringList que;
    if (ordena || !vista.GetColumnasDeGrupo().isEmpty())
        que << tr("ordenar");
    if (filtra)
        que << tr("filtrar");
    if (que.isEmpty() || control.summary()->isChanged())
        que << tr("acumular");
    // The dialog runs events, in which this model may be deleted. A QPointer turns null then.
    const QPointer<ZCTitanGridModel> vive(this);
    m_progreso.reset();
    // One that is being opened is not seen yet, but somebody waits for it.
    constexpr int larga = 5000;
    // A visible view gets the dialog whatever its length. For a hidden one it takes more than 5000
    // rows, and then the active window is its parent; with 5000 there is none.
    QWidget* ventana = vista.isVisible() ? &vista : n > larga ? QApplication::activeWindow() : nullptr;
    if (ventana) {
        constexpr int msSinProgreso = 1000;
        m_progreso = std::make_unique<ZCProgressModalDialog>(
            tr("%1 %2 %3...")
                .arg(tr("Preparando ") + que.join(tr(", ")), QString::number(n), m_procesador->GetTabla()->GetNombre()),
            tr("Cancelar"), n, ventana);
        m_progreso->setMinimumDuration(msSinProgreso);
    }
    QHash<int, QVector<QVariant>> valores;
    for (int columna : columnas)
        valores[columna].resize(n);
    unsigned int preparadas = 0;
    bool completo = false;
    Puerta([&] {
        for (int i = 0; i < n; ++i) {
            if (m_progreso && i % 64 == 0) {
                m_progreso->setValue(i);
                // The dialog runs events: view and list may be others by now.
                if (!vive || !m_progreso || m_progreso->wasCanceled() || rowCount() != n)
                    return;
            }
            if (unsigned(i) >= preparadas)
                preparadas = qMax(unsigned(i + 1), m_procesador->OptimizaLecturas(unsigned(i)));
            Olvida();
            for (int columna : columnas)
                valores[columna][i] = LeeParaCalcular(i, columna);
        }
        // Reached only when the loop has run to its end. The return above leaves just the lambda,
        // so this stays false after a cancel or a change in the list.
        completo = true;
    });
    // No member may be touched before this test.
    if (!vive)
        return;
    Olvida();
    if (completo) {
        m_preparadas = valores;
        // The dialog stays open while the grid works with the values. Preparado closes it.
        if (m_progreso && m_progreso->isVisible()) {
            // What is left cannot be given up.
            m_progreso->setCancelButton(nullptr);
            m_progreso->setLabelText(tr("Realizando ") + que.join(tr(", ")) + QStringLiteral("..."));
            m_progreso->repaint();
        }
        return;
    }
    m_progreso.reset();
    // After a cancel the earlier values will do if they have n rows for all the columns asked for
    // and the list still has n rows. Otherwise they would belong to other rows.
    m_usaAnteriores = std::all_of(columnas.begin(), columnas.end(),
                                  [&](int columna) { return m_anteriores.value(columna).size() == n; }) &&
                      rowCount() == n;
    if (m_usaAnteriores) {
        m_preparadas = m_anteriores;
        return;
    }
    // Without values the grid cannot sort, filter, group or add up by these columns, so those
    // settings are taken back. Otherwise it would ask for the same values again.
    if (ordena)
        control.setSortRules({});
    if (filtra)
        control.filter()->clear();
    control.DejaEleccion();
    for (int columna : columnas) {
        vista.getColumn(columna)->setGroupIndex(-1);
        control.summary()->removeForDataBinding(columna);
    }
}

#include "moc_ZCTitanGridModel.cpp"
