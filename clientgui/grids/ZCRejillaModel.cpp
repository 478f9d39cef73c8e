/*
 * Gives a grid the rows of a list, its titles and the figures at its foot. SetProcesador ties the
 * model to a list, resolves the columns and registers the sums; Recarga follows when the list has
 * changed. GetFila keeps one row in m_fila, taken from the record under edit or from m_lector, and
 * Olvida drops it once it may be old. Sums are worked out by the processor of the list, started
 * again at once by SumaOtraVez or a little later by SumaLuego.
 */
#include "clientgui/grids/ZCRejillaModel.h"

#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCThreadLectorClientLista.h"
#include "clientgui/session/records/TextoVisible.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/Columna.h"
#include "core/kinds/Rejilla.h"
#include "core/process/ZCGestorProcesadores.h"
#include "core/values/FormatoNumero.h"
#include "core/values/ZCDecimalPartes.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QAbstractItemView>
#include <QPointer>

// The rows: which records there are, and which of them can be painted.

ZCRejillaModel::ZCRejillaModel(QObject* padre)
    : ZCMapRejillaModel(padre), m_lector([this](zdir dir, int columna) { LeeAparte(dir, columna); }, this)
{
    m_finDePintura.setSingleShot(true);
    m_porSumar.setSingleShot(true);
    connect(&m_finDePintura, &QTimer::timeout, this, &ZCRejillaModel::Olvida);
    connect(&m_lector, &LectorDeCeldas::leidas, this, [this](int primera, int ultima) {
        // The kept row dates from before the reading, so it goes before dataChanged makes the view
        // ask again.
        Olvida();
        emit dataChanged(index(primera, 0), index(ultima, columnCount() - 1));
    });
    connect(&m_lector, &LectorDeCeldas::cambiada, this, [this](zdir dir) {
        Olvida();
        OlvidaAparte(dir);
        // A record that is not in the list cannot change its sums, so nothing is added up for it.
        if (EsPieActivoRejilla(m_mapaRejilla) && m_procesador->GetTabladir().LocalizarDir(dir) >= 0)
            SumaOtraVez();
    });
}

void ZCRejillaModel::SumaOtraVez()
{
    // The reset makes it add up again although the list is the same; Recarga starts it without
    // one.
    m_procesador->ResetThreadLectorFichas();
    m_procesador->StartThreadLectorFichas();
}

void ZCRejillaModel::SumaLuego()
{
    // Many changes in a row give one sum. A timer that already runs is not started again, so a
    // rest under way is not cut short.
    if (!m_porSumar.isActive())
        m_porSumar.start(0);
}

void ZCRejillaModel::SetProcesador(ZCProcesadorListaClient* procesador)
{
    beginResetModel();
    m_procesador = procesador;
    m_mapaRejilla = procesador->m_pMOMain;
    PonAspecto();
    QSet<QString> sumadas; // tables whose records the sums read behind those of the list
    if (EsPieActivoRejilla(m_mapaRejilla)) {
        for (int i = 0; i < m_columnas.size(); ++i) {
            const ZCMapObjeto* columna = m_columnas.at(i).objeto;
            const EMITipoContenidoPieColumna tipo = GetTipoContenidoPieColumna(columna);
            // A plain sum adds up what the body of the column shows, while pieFormulaAcumulable
            // adds up the formula of the foot.
            const ZCFormula& suma =
                tipo == pieSuma ? GetContenidoCuerpoColumna(columna) : GetContenidoPieColumna(columna);
            if ((tipo != pieSuma && tipo != pieFormulaAcumulable) || suma.isEmpty())
                continue;
            // Registered under the number of the column, by which GetPieData asks for the result.
            procesador->AddAcumulador(i, &suma);
            const CaminoCampo camino(suma, procesador->GetTabla());
            sumadas += camino.GetTablas();
            m_sumaVariables |= camino.LeeVariablesGlobales();
        }
    }
    // The connections below outlast a change of list. Comparing with m_procesador keeps those of a
    // former list from doing anything, and the QPointer covers one that has been deleted.
    const QPointer<ZCProcesadorListaClient> suyo(procesador);
    if (!sumadas.isEmpty())
        connect(
            GetGestorProcesadores(), &ZCGestorProcesadores::fichasCambiadas, this,
            [this, sumadas, suyo](const QStringList& tablas) {
                if (suyo && suyo == m_procesador && sumadas.intersects(QSet<QString>(tablas.begin(), tablas.end())))
                    SumaLuego();
            },
            Qt::QueuedConnection);
    connect(&m_porSumar, &QTimer::timeout, this, [this, suyo] {
        if (!suyo || suyo != m_procesador)
            return;
        // While the reader wants a rest, the timer runs for that long and asks again; the sum
        // starts when the answer is 0.
        if (const int descanso = suyo->GetLector()->GetDescanso())
            m_porSumar.start(descanso);
        else
            SumaOtraVez();
    });
    m_lector.Init(procesador);
    endResetModel();
}

// m_aparte is keyed by the number of the column, so its cells are worth nothing once the columns
// are resolved anew.
void ZCRejillaModel::PonAspecto()
{
    Olvida();
    m_aparte.clear();
    m_columnas.clear();
    for (int i = 0; i < columnCount(); ++i)
        m_columnas.append(ColumnaResuelta(GetColumna(i), m_procesador->GetTabla()));
}

void ZCRejillaModel::Recarga()
{
    beginResetModel();
    Olvida();
    m_aparte.clear();
    m_lector.Recarga();
    // It adds up again at once when the list is another one, or nobody can name what has changed.
    if (m_procesador && EsPieActivoRejilla(m_mapaRejilla))
        m_procesador->StartThreadLectorFichas();
    // Global variables can change without any record doing so, so sums that read them are worked
    // out again at every reload.
    if (m_procesador && m_sumaVariables)
        SumaLuego();
    endResetModel();
}

void ZCRejillaModel::Olvida() const { m_fila.fila = -1; }

void ZCRejillaModel::OlvidaAparte(zdir dir)
{
    for (int i = 0; !m_aparte.isEmpty() && i < m_columnas.size(); ++i)
        m_aparte.remove({dir, i});
}

// Gives 0 where there is no record: without a list, for negative rows and past the end, where a
// new record has its row. The sign is tested before the conversion, which would turn -1 into a
// huge number.
zdir ZCRejillaModel::GetDir(int fila) const
{
    return fila >= 0 && m_procesador && unsigned(fila) < m_procesador->GetTabladir().count()
               ? m_procesador->GetTabladir().at(unsigned(fila))
               : 0;
}

// The row under edit gives the copy with what has been typed. Any other gives the one record of
// the processor, which the next reading fills with another row, so the pointer is for use at once.
ZCClientFicha* ZCRejillaModel::GetFichaAt(int fila) const
{
    if (fila >= 0 && fila == GetFilaEnEdicion())
        return m_editada;
    return GetDir(fila) && m_procesador->LeerFicha(GetDir(fila)) ? m_procesador->GetClientFicha() : nullptr;
}

int ZCRejillaModel::rowCount(const QModelIndex& padre) const
{
    // A new record is not in the list yet: 10 records and m_filaNueva at 1 give 11 rows.
    return padre.isValid() || !m_procesador ? 0 : int(m_procesador->GetTabladir().count()) + m_filaNueva;
}

// Returns the kept row, filling it when another one is asked for. The reference is to the single
// m_fila, so asking for a second row overwrites the first.
ZCRejillaModel::Fila& ZCRejillaModel::GetFila(int fila) const
{
    if (m_fila.fila == fila)
        return m_fila;
    const zdir dir = GetDir(fila);
    m_fila.fila = fila;
    const bool editada = m_editada && fila == GetFilaEnEdicion();
    m_fila.ficha = editada ? m_editada : &m_lector.GetFicha();
    const LectorDeCeldas::EFila estado = editada ? LectorDeCeldas::Leida : m_lector.LeeFila(fila);
    // Normally what the reader has is taken as it is, and a row not read yet stays unread. While
    // m_leyendoAparte is set, the record is read here and now.
    m_fila.leida = estado == LectorDeCeldas::Leida || (m_leyendoAparte && m_lector.GetFicha().Leer(dir));
    m_fila.existe = estado != LectorDeCeldas::NoExiste;
    m_fila.celdas.clear();
    m_fila.celdas.resize(m_columnas.size());
    // Cells worked out earlier are shown again, and the reader is asked to go over them. During
    // the separate reading they are left out, so that they are worked out afresh.
    if (!m_aparte.isEmpty() && !m_leyendoAparte)
        for (int i = 0; i < m_columnas.size(); ++i) {
            m_fila.celdas[i] = m_aparte.value({dir, i});
            if (m_fila.celdas.at(i).hecho)
                m_lector.Repasa(dir, i);
        }
    if (m_fila.leida) {
        ZCCalculador& calculador = *m_fila.ficha->GetCalculador();
        // Formulas can ask for the number of rows and for their own place, counted from 1: in the
        // first of 20 rows they get 20 and 1.
        calculador.SetVariableSistema(0, unsigned(rowCount()));
        calculador.SetVariableSistema(1, unsigned(fila + 1));
    }
    // With 0 it fires when control is back in the event loop, so the row serves all the cells
    // painted in one go and is dropped afterwards.
    if (!m_finDePintura.isActive())
        m_finDePintura.start(0);
    return m_fila;
}

QVariant ZCRejillaModel::headerData(int seccion, Qt::Orientation orientacion, int rol) const
{
    const ZCMapObjeto* columna = orientacion == Qt::Horizontal ? GetColumna(seccion) : nullptr;
    if (columna && rol == Qt::DisplayRole) {
        const ZCFormula& titulo = GetContenidoCabeceraColumna(columna);
        // A title may be a formula, worked out on the current record; without one, the name of the
        // column stands there.
        return titulo.isEmpty() ? columna->GetNombre() : TextoLeido(CalculaEnActual(titulo));
    }
    if (orientacion == Qt::Vertical && rol == Qt::UserRole) // whose row it is, whatever is shown there
        return GetDir(seccion) ? QVariant(GetDir(seccion)) : QVariant();
    if (orientacion == Qt::Vertical && m_mapaRejilla && EsMultiseleccionRejilla(m_mapaRejilla) &&
        IsToggleCabeceraVertical(m_mapaRejilla)) {
        constexpr int ancho = 24;
        const auto* tabla = qobject_cast<const QAbstractItemView*>(QObject::parent());
        // The marks follow the selection of the view, which has to be the parent of the model.
        // With another parent no row is marked.
        const bool marcada = tabla && tabla->selectionModel() && tabla->selectionModel()->isRowSelected(seccion, {});
        if (rol == Qt::DecorationRole && marcada)
            return GetGestorRecursos()->GetIcono(ZCGestorRecursos::tr_selsi);
        return rol == Qt::SizeHintRole ? QVariant(QSize(ancho, 0)) : QVariant();
    }
    if (orientacion == Qt::Vertical)
        return rol == Qt::DisplayRole && GetDir(seccion) ? QVariant(QString::number(GetDir(seccion))) : QVariant();
    return ZCMapRejillaModel::headerData(seccion, orientacion, rol);
}

ZCDato ZCRejillaModel::CalculaEnActual(const ZCFormula& formula) const
{
    ZCDato valor;
    Puerta([&] {
        // The current record is loaded only for formulas that name fields; others are computed
        // without reading it.
        if (!formula.GetCampos().isEmpty())
            m_procesador->GetClientFicha()->LeerFromCache(m_procesador->GetDirSeleccionado());
        valor = m_procesador->CalcularFormula(formula);
    });
    return valor;
}

QVariant ZCRejillaModel::GetPieData(int columna, int rol) const
{
    const ZCMapObjeto* objeto = m_procesador ? GetColumna(columna) : nullptr;
    if (!objeto)
        return {};
    if (rol == Qt::ForegroundRole)
        return GetColorTextoCabeceraColumna(objeto).getColor();
    if (rol != Qt::DisplayRole)
        return ZCMapRejillaModel::GetPieData(columna, rol);
    const ZCFormula& formula = GetContenidoPieColumna(objeto);
    // This is the result for the kinds that add up. The others return their own content or replace
    // the number below.
    ZCDecimal numero = m_procesador->GetAcumulado(columna);
    switch (GetTipoContenidoPieColumna(objeto)) {
    case pieSinContenido: return {};
    case pieTexto: return formula.isEmpty() ? QVariant() : QVariant(TextoLeido(CalculaEnActual(formula)));
    case pieFormulaAbsoluta:
        if (!formula.isEmpty()) {
            numero = Sumando(CalculaEnActual(formula));
            // The error is asked for right after the computation, before another one can take its
            // place. NaN then leads to the dash below instead of a number.
            if (!m_procesador->m_pCalculador->GetUltimoError().isEmpty())
                numero = ZCDecimalPartes::NaN();
        }
        break;
    default: break;
    }
    // One that cannot be computed is not 0.
    if (ZCDecimalPartes::EsNaN(numero))
        return QStringLiteral("—");
    return FormatoNumero(numero, GetFormatoNumericoPieColumna(objeto), GetNumeroDecimalesPieColumna(objeto));
}

#include "moc_ZCRejillaModel.cpp"
