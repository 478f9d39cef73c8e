/*
 * Turns the rows of a model into the list that the grid shows: filtered, sorted, grouped and with
 * places for summaries. Pide notes that work is due and Asegura does it: read the columns in use
 * into m_valores, then Ordena, Agrupa and Coloca, each building on the result of the one before.
 * Values and ranks are indexed by model row, m_orden lists the model rows that passed, and groups
 * are stretches of m_orden. When a single row comes or some go, these are patched instead of
 * rebuilt, as long as no other work is due. m_trabajando keeps receivers of the signals from
 * starting the work again inside itself.
 */
#include "basegui/grid/GridModelController.h"

#include "basegui/editors/ZCFormatoFecha.h"
#include "basegui/editors/ZCNumeroTexto.h"
#include "basegui/grid/GridTableView.h"

#include <QDateTime>
#include <QLocale>
#include <QMap>
#include <QScopedValueRollback>

#include <algorithm>
#include <cmath>
#include <numeric>

namespace Qtitan {

// What adds to a sum or average; a boolean counts as 0 or 1. Dates are not in the list, though
// Medida can order them.
static bool EsNumero(const QVariant& valor)
{
    switch (int(valor.type())) {
    case QMetaType::Bool:
    case QMetaType::Int:
    case QMetaType::UInt:
    case QMetaType::LongLong:
    case QMetaType::ULongLong:
    case QMetaType::Float:
    case QMetaType::Double: return true;
    default: return false;
    }
}

// Zero and false are values, not empty ones; only null and the empty text are.
static bool EstaVacio(const QVariant& valor)
{
    return valor.isNull() || (valor.type() == QVariant::String && valor.toString().isEmpty());
}

// A code in several parts, from the outermost to its own, which Propio takes out.
static bool EsCodigoEntero(const QVariant& valor) { return valor.userType() == QMetaType::QVariantList; }

/// Numbers, dates and times as one number.
static bool Medida(const QVariant& valor, double& medida)
{
    switch (int(valor.type())) {
    case QMetaType::QDate: medida = double(valor.toDate().toJulianDay()) * 86400000.0; return true;
    case QMetaType::QTime: medida = valor.toTime().msecsSinceStartOfDay(); return true;
    case QMetaType::QDateTime: medida = double(valor.toDateTime().toMSecsSinceEpoch()); return true;
    default: medida = EsNumero(valor) ? valor.toDouble() : 0; return EsNumero(valor);
    }
}

// Sorting and the filter's text search both go through this, so replacing it changes the two
// together. Ranks that were already worked out keep the former order until the next Ordena.
QString (*GridModelController::claveDeTexto)(const QString&) = [](const QString& texto) { return texto.toUpper(); };

/// Compares as the text stands in the order; equal ones differ in capitals alone.
static QPair<QString, QString> OrdenDeTexto(const QString& texto)
{
    // The second text parts those that a replaced key would make equal. "Ana" and "ANA" still come
    // out the same.
    return {GridModelController::claveDeTexto(texto), texto.toCaseFolded()};
}

// Negative, zero or positive, with empty values first: for an empty a and a filled b it gives 0 -
// 1 = -1, and for two empty ones 0.
int GridModelController::Compara(const QVariant& a, const QVariant& b)
{
    const bool vacioA = EstaVacio(a), vacioB = EstaVacio(b);
    if (vacioA || vacioB)
        return int(vacioB) - int(vacioA);
    // Part by part, a single value being a code of one part. If all common parts are equal the
    // shorter goes first: {1, 2} against {1, 2, 5} gives 2 - 3 = -1.
    if (EsCodigoEntero(a) || EsCodigoEntero(b)) {
        const QVariantList unas = EsCodigoEntero(a) ? a.toList() : QVariantList{a};
        const QVariantList otras = EsCodigoEntero(b) ? b.toList() : QVariantList{b};
        for (int i = 0; i < qMin(unas.size(), otras.size()); ++i)
            if (const int orden = Compara(unas.at(i), otras.at(i)))
                return orden;
        return unas.size() - otras.size();
    }
    double x = 0, y = 0;
    // Both need a measure; otherwise both are compared as texts. The numbers 10 and 9 give 1, but
    // the texts "10" and "9" give -1.
    if (a.type() != QVariant::String && Medida(a, x) && Medida(b, y))
        return x < y ? -1 : x > y;
    const auto uno = OrdenDeTexto(TextoDe(a)), otro = OrdenDeTexto(TextoDe(b));
    return uno < otro ? -1 : otro < uno;
}

QString GridModelController::TextoDe(const QVariant& valor)
{
    const QLocale locale;
    switch (int(valor.type())) {
    case QMetaType::Bool: return valor.toBool() ? tr("Sí") : tr("No");
    case QMetaType::Float:
    case QMetaType::Double: return locale.toString(valor.toDouble(), 'f', QLocale::FloatingPointShortest);
    case QMetaType::QDate: return locale.toString(valor.toDate(), ZCFormatoFecha::DeLocale(true, false, locale));
    case QMetaType::QTime: return locale.toString(valor.toTime(), ZCFormatoFecha::DeLocale(false, true, locale));
    case QMetaType::QDateTime: return locale.toString(valor.toDateTime(), ZCFormatoFecha::DeLocale(true, true, locale));
    // The parts 1, 2 and 5 become "1-2-5".
    case QMetaType::QVariantList: {
        QStringList partes;
        for (const QVariant& parte : valor.toList())
            partes << TextoDe(parte);
        return partes.join(QLatin1Char('-'));
    }
    default: return valor.toString();
    }
}

// The code must have at least one part, for the last one is taken unasked.
QVariant GridModelController::Propio(const QVariant& valor)
{
    return EsCodigoEntero(valor) ? valor.toList().constLast() : valor;
}

// Only the type of the second argument counts for how the text is read. What can't be read gives
// an invalid value, and types without a case here get the text back as it is.
QVariant GridModelController::LeeValor(const QString& texto, const QVariant& como)
{
    const QLocale locale;
    const auto leida = [&](bool fecha, bool hora, const QDateTime& antes = {}) {
        return ZCFormatoFecha(ZCFormatoFecha::DeLocale(fecha, hora, locale), locale)
            .Lee(texto, QDate::currentDate(), antes);
    };
    QVariant valor = texto;
    switch (int(como.type())) {
    case QMetaType::Double: {
        const ZCNumeroTexto numero = ZCNumeroTexto::DeEscrito(texto, locale);
        return numero.EsNulo() ? QVariant() : numero.GetDouble();
    }
    case QMetaType::QDate: valor = leida(true, false).date(); break;
    case QMetaType::QTime: valor = leida(false, true).time(); break;
    case QMetaType::QDateTime: {
        // Nobody can type this time: what has it was typed without one, and is a day.
        const QTime sinHora(0, 0, 0, 1);
        // The marker goes in as the earlier moment, to come back when the text names no time. The
        // result is then a QDate, by which the filter knows to compare whole days.
        const QDateTime momento = leida(true, true, ZCFormatoFecha::Valor(QDate::currentDate(), sinHora));
        valor = momento.time() == sinHora ? QVariant(momento.date())
                                          : ZCFormatoFecha::DeReloj(momento.date(), momento.time());
        break;
    }
    default: break;
    }
    // A null date still makes a valid QVariant. Handing back an invalid one lets callers find the
    // failure with isValid().
    return valor.isNull() ? QVariant() : valor;
}

GridModelController::GridModelController(GridTableView& vista)
    : QObject(&vista), m_vista(vista), m_filtro(*this), m_sumas(vista)
{
    // With a delay of 0 the work waits for the event loop, so several changes in a row cost one
    // Asegura.
    m_reloj.setSingleShot(true);
    connect(&m_reloj, &QTimer::timeout, this, &GridModelController::Asegura);
}

void GridModelController::setSortRules(const GridSortColumnRules& reglas)
{
    m_reglas = reglas;
    Pide(true);
}

void GridModelController::clearSelect() { m_vista.deselectAll(); }

// Pass true when only the order or the filter changes; false also marks the summaries as changed.
// During the work the timer is left alone, since Asegura takes up what is asked for while its
// first signal is out.
void GridModelController::Pide(bool orden)
{
    m_sumas.m_cambiada = m_sumas.m_cambiada || !orden;
    m_pedidoOrden = m_pedidoOrden || orden;
    m_pedido = true;
    if (!m_trabajando)
        m_reloj.start(0);
}

// Group columns lead, whatever the user sorted by, because Agrupa needs the rows of a group side
// by side. A rule for such a column only sets its direction: grouped by 2, with rules 5 ascending
// and 2 descending, the result is 2 descending, 5 ascending. Rules for columns that aren't there
// are dropped.
QList<GridSortColumnRule> GridModelController::GetReglas() const
{
    QList<GridSortColumnRule> reglas;
    for (const GridTableColumn* columna : m_vista.GetColumnasDeGrupo())
        reglas << GridSortColumnRule{columna->index(), Qt::AscendingOrder};
    const int grupos = reglas.size();
    for (int i = 0; i < m_reglas.count(); ++i) {
        const GridSortColumnRule regla = m_reglas.rule(i);
        const auto grupo = std::find_if(reglas.begin(), reglas.begin() + grupos,
                                        [&](const auto& otra) { return otra.columna == regla.columna; });
        if (grupo != reglas.begin() + grupos)
            grupo->orden = regla.orden;
        else if (m_vista.getColumn(regla.columna))
            reglas << regla;
    }
    return reglas;
}

// The columns whose values must be in memory: those that sort, group, filter or are summed up, and
// the one GetDistintos is fetching.
QList<int> GridModelController::GetColumnas() const
{
    QSet<int> columnas;
    for (const GridSortColumnRule& regla : GetReglas())
        columnas << regla.columna;
    for (int i = 0; i < m_filtro.conditionCount(); ++i)
        columnas << m_filtro.condition(i).column();
    // A count alone needs no values, as GetSuma takes it from the number of rows.
    for (int i = 0; const GridTableColumn* columna = m_vista.getColumn(i); ++i)
        if ((m_vista.options()->footerSummaryVisible && columna->footerSummary() & ~SummaryCount) ||
            (m_vista.options()->groupSummaryPlace && columna->defaultGroupSummary() & ~SummaryCount))
            columnas << i;
    // Set while GetDistintos sends its signal, so a receiver who asks what is about to be read
    // finds this column too.
    if (m_eleccion >= 0)
        columnas << m_eleccion;
    return columnas.values();
}

QList<int> GridModelController::GetColumnasPorLeer() const
{
    // Walked from the end, so that a removal doesn't shift the places still to be visited.
    QList<int> columnas = GetColumnas();
    for (int i = columnas.size() - 1; i >= 0; --i)
        if (m_valores.contains(columnas.at(i)))
            columnas.removeAt(i);
    return columnas;
}

// Does the pending work at once, without waiting for the timer. With nothing pending, or when
// called from within the work, it returns and changes nothing.
void GridModelController::Asegura()
{
    if (!m_pedido || m_trabajando)
        return;
    m_reloj.stop();
    m_trabajando = true;
    m_cambiaOrden = m_pedidoOrden;
    // A receiver of the signals may destroy the view and this object with it; after each signal
    // this is checked before any member is touched.
    const QPointer<GridModelController> vive(this);
    // The signals frame the reading of values. Sorting anew by columns already in memory sends
    // none.
    const bool avisa = !GetColumnasPorLeer().isEmpty();
    if (avisa)
        emit aboutToBeChanged();
    if (!vive)
        return;
    m_pedido = m_pedidoOrden = false; // what somebody has changed meanwhile is done now
    // Asked again rather than kept from above, since a receiver may have changed the rules or the
    // filter.
    for (int columna : GetColumnasPorLeer())
        Lee(columna);
    // The order is fixed: Agrupa compares the ranks that Ordena gives, and Coloca lays out the
    // groups that Agrupa finds.
    Ordena();
    Agrupa();
    Coloca();
    m_sumas.m_cambiada = false;
    // Released before the signal, so that receivers of changed() can ask for values or for new
    // work.
    m_trabajando = m_cambiaOrden = false;
    if (avisa)
        emit changed();
    if (vive)
        m_vista.FilasCambiadas();
}

// The values for a list of choices, sorted and each once. It comes back empty if called during the
// work or if this object dies in a signal. A column read for it stays in m_valores.
QVector<QVariant> GridModelController::GetDistintos(int columna)
{
    Asegura();
    if (m_trabajando)
        return {};
    if (!m_valores.contains(columna)) {
        const QPointer<GridModelController> vive(this);
        m_trabajando = true;
        m_eleccion = columna;
        emit aboutToBeChanged();
        if (!vive)
            return {};
        if (m_eleccion >= 0)
            Lee(columna);
        m_eleccion = -1;
        m_trabajando = false;
        emit changed();
        if (!vive)
            return {};
    }
    QVector<QVariant> valores = m_valores.value(columna);
    // Before sorting, since codes that differ only in their outer parts share one own value: {1,
    // 5} and {2, 5} give a single 5.
    std::transform(valores.cbegin(), valores.cend(), valores.begin(), Propio);
    std::sort(valores.begin(), valores.end(), [](const QVariant& a, const QVariant& b) { return Compara(a, b) < 0; });
    // unique drops only neighbours, so it must judge by the same Compara as the sort. Of "Ana" and
    // "ANA" one stays.
    valores.erase(std::unique(valores.begin(), valores.end(),
                              [](const QVariant& a, const QVariant& b) { return Compara(a, b) == 0; }),
                  valores.end());
    return valores;
}

void GridModelController::Lee(int columna)
{
    const QAbstractItemModel* modelo = m_vista.model();
    // Makes the entry even if there are no rows, so GetColumnasPorLeer won't list the column
    // again.
    QVector<QVariant>& valores = m_valores[columna];
    valores.resize(modelo ? modelo->rowCount() : 0);
    for (int i = 0; i < valores.size(); ++i)
        valores[i] = m_vista.GetValor(i, columna);
}

// A group column sorts by the whole code, any other by its own part. Of {3, 1} and {2, 5},
// grouping puts {2, 5} first, plain sorting {3, 1}, as 1 is less than 5.
QVector<QVariant> GridModelController::ParaOrdenar(int columna) const
{
    QVector<QVariant> valores = m_valores.value(columna);
    const GridTableColumn* suya = m_vista.getColumn(columna);
    if ((!suya || suya->groupIndex() < 0) && std::any_of(valores.cbegin(), valores.cend(), EsCodigoEntero))
        std::transform(valores.cbegin(), valores.cend(), valores.begin(), Propio);
    return valores;
}

bool GridModelController::PasaFiltro(int fila) const
{
    for (int i = 0; i < m_filtro.conditionCount(); ++i) {
        const GridFilterValueCondition condicion = m_filtro.condition(i);
        // A column or row without values gives an invalid value here, which the conditions take as
        // empty.
        const QVariant valor = Propio(m_valores.value(condicion.column()).value(fila));
        // A number gets a second try as it is shown, when it failed its condition or passed
        // Distinto. With two decimals shown, 0.333 fails "equal to 0.33" at first and then holds;
        // "not 0.33" holds at first and then fails.
        bool cumple = condicion.Cumple(valor);
        // What is calculated may have more decimals than people see.
        if (valor.type() == QVariant::Double &&
            cumple == (condicion.GetOperador() == GridFilterValueCondition::Distinto))
            cumple = condicion.Cumple(LeeValor(m_vista.GetTexto(condicion.column(), valor), valor));
        if (!cumple)
            return false;
    }
    return true;
}

// Fills m_orden with the model rows that pass the filter and sorts it. The ranks in m_rangos stay
// behind for Agrupa and for rows that come later.
void GridModelController::Ordena()
{
    const int n = m_vista.model() ? m_vista.model()->rowCount() : 0;
    m_orden.clear();
    m_orden.reserve(n);
    for (int fila = 0; fila < n; ++fila) {
        if (PasaFiltro(fila))
            m_orden << fila;
    }
    // Each column is sorted once; then rows compare as whole numbers.
    const QList<GridSortColumnRule> reglas = GetReglas();
    m_rangos.clear();
    for (const GridSortColumnRule& regla : reglas) {
        const QVector<QVariant> valores = ParaOrdenar(regla.columna);
        // Indexed by model row. Rows that the filter left out keep 0, which means nothing.
        QVector<int> filas = m_orden, rangos(n);
        std::vector<double> medidas(size_t(n), 0);
        bool numeros = true;
        for (int fila : qAsConst(filas)) {
            const QVariant& valor = valores.at(fila);
            double& medida = medidas[size_t(fila)];
            // Below every finite number, so that empty cells come first as in Compara.
            if (EstaVacio(valor))
                medida = -HUGE_VAL;
            else if (valor.type() == QVariant::String || !Medida(valor, medida))
                numeros = false;
        }
        // Equal values share a rank. For 5, 3, 5 in rows 0, 1, 2 the sorted rows are 1, 0, 2 and
        // get the ranks 0, 1, 1.
        const auto ordena = [&](const auto& menor) {
            std::stable_sort(filas.begin(), filas.end(), menor);
            for (int i = 0, rango = 0; i < filas.size(); ++i) {
                rango += i > 0 && menor(filas.at(i - 1), filas.at(i));
                rangos[filas.at(i)] = rango;
            }
        };
        if (numeros) {
            ordena([&](int a, int b) { return medidas[size_t(a)] < medidas[size_t(b)]; });
        } else if (std::any_of(valores.cbegin(), valores.cend(), EsCodigoEntero)) {
            // Codes are compared by their parts; joined as texts, 10 would come before 9.
            ordena([&](int a, int b) { return Compara(valores.at(a), valores.at(b)) < 0; });
        } else {
            // One key for each row, made beforehand, as a sort would make them again in every
            // comparison.
            std::vector<QPair<QString, QString>> claves;
            claves.reserve(size_t(n));
            for (const QVariant& valor : valores)
                claves.push_back(OrdenDeTexto(TextoDe(valor)));
            ordena([&](int a, int b) { return claves[size_t(a)] < claves[size_t(b)]; });
        }
        m_rangos.insert(regla.columna, rangos);
    }
    if (reglas.isEmpty())
        return;
    // Pointers spare a lookup in each comparison. They hold because every column has its ranks by
    // now and m_rangos isn't changed during the sort.
    std::vector<std::pair<const int*, bool>> porReglas;
    for (const GridSortColumnRule& regla : reglas)
        porReglas.emplace_back(m_rangos[regla.columna].constData(), regla.orden == Qt::DescendingOrder);
    // The first rule with different ranks decides, and a descending one turns the answer round. If
    // all are equal the rows stay in the order of the model, as the sort is stable.
    std::stable_sort(m_orden.begin(), m_orden.end(), [&](int a, int b) {
        for (const auto& [rangos, alReves] : porReglas)
            if (rangos[a] != rangos[b])
                return alReves != (rangos[a] < rangos[b]);
        return false;
    });
}

// Cuts m_orden into nested groups, each listed before those inside it. Needs m_orden sorted by the
// group columns and their ranks up to date.
void GridModelController::Agrupa()
{
    m_grupos.clear();
    m_totales.clear();
    const QList<GridTableColumn*> columnas = m_vista.GetColumnasDeGrupo();
    QVector<int> abiertos; // groups around the row, from the outside in
    for (int i = 0; i < m_orden.size(); ++i) {
        const int fila = m_orden.at(i);
        int nivel = 0;
        // Counts the outer groups that the row shares with the one before. Grouped by two columns,
        // after (x, 1) the row (x, 2) opens only an inner group, and (y, 2) opens both. For the
        // first row nothing is open, so the row before it is never asked for.
        while (nivel < abiertos.size() && m_rangos[columnas.at(nivel)->index()].at(fila) ==
                                              m_rangos[columnas.at(nivel)->index()].at(m_orden.at(i - 1)))
            ++nivel;
        abiertos.resize(nivel);
        for (; nivel < columnas.size(); ++nivel) {
            const int columna = columnas.at(nivel)->index();
            const QVariant valor = m_valores[columna].at(fila);
            // The path of texts from the outermost group inwards, so the same inner value under
            // two outer ones makes two keys. Unlike the group's number it outlasts a new sorting,
            // which keeps closed groups closed.
            const QString clave =
                (nivel ? m_grupos.at(abiertos.last()).clave : QString()) + QChar(0x1f) + TextoDe(valor).toCaseFolded();
            abiertos << m_grupos.size();
            m_grupos.append({nivel, columna, i, 0, valor, clave, m_cerrados.contains(clave)});
        }
        // Outer groups count the rows of their inner ones too.
        for (int grupo : qAsConst(abiertos))
            ++m_grupos[grupo].cuantas;
    }
}

// Lays out what is shown: group headings, records and summary rows. m_mostradas leads back from a
// model row to its place in m_filas, with -1 for a row that is hidden.
void GridModelController::Coloca()
{
    m_filas.clear();
    m_filas.reserve(m_orden.size() + m_grupos.size());
    m_mostradas.fill(-1, m_vista.model() ? m_vista.model()->rowCount() : 0);
    const bool conSumas = m_vista.options()->groupSummaryPlace != SummaryHidden;
    QVector<int> abiertos;
    int siguiente = 0;
    // Ends the groups whose rows all lie before i, the innermost first, so their summaries stand
    // inside the outer group.
    const auto cierra = [&](int i) {
        while (!abiertos.isEmpty() &&
               m_grupos.at(abiertos.last()).primera + m_grupos.at(abiertos.last()).cuantas <= i) {
            if (conSumas)
                m_filas.append({GridRow::Sumas, abiertos.last()});
            abiertos.removeLast();
        }
    };
    for (int i = 0; i < m_orden.size();) {
        cierra(i);
        int salta = 0;
        // Several groups may begin at the same row, the outer one first. The loop stops at a
        // closed one, whose inner headings must not appear.
        while (!salta && siguiente < m_grupos.size() && m_grupos.at(siguiente).primera == i) {
            const DatosGrupo& grupo = m_grupos.at(siguiente);
            m_filas.append({GridRow::Grupo, siguiente});
            abiertos << siguiente++; // a closed one is still added up
            if (grupo.cerrado)
                salta = grupo.cuantas;
        }
        if (salta) {
            // Passes the rows of the closed group and the groups within it. If it starts at 0 with
            // 4 rows, i becomes 4 and inner groups starting at 0 or 2 are skipped; the next
            // cierra(4) then adds its summary.
            i += salta;
            while (siguiente < m_grupos.size() && m_grupos.at(siguiente).primera < i)
                ++siguiente;
            continue;
        }
        m_mostradas[m_orden.at(i)] = m_filas.size();
        m_filas.append({GridRow::Registro, m_orden.at(i++)});
    }
    // The loop ends before it can close the groups that reach the last row.
    cierra(m_orden.size());
}

// Opening hides or shows rows but changes neither their order nor the groups, so Coloca is enough.
// A number out of range, or a group already in that state, changes nothing.
void GridModelController::AbreGrupo(int n, bool abierto)
{
    if (n < 0 || n >= m_grupos.size() || m_grupos.at(n).cerrado != abierto)
        return;
    m_grupos[n].cerrado = !abierto;
    if (abierto)
        m_cerrados.remove(m_grupos.at(n).clave);
    else
        m_cerrados.insert(m_grupos.at(n).clave);
    Coloca();
    m_vista.FilasCambiadas();
}

void GridModelController::AbreGrupos(bool abiertos)
{
    // Also forgets closed groups that aren't among the present ones, such as those the filter has
    // hidden.
    m_cerrados.clear();
    for (DatosGrupo& grupo : m_grupos) {
        grupo.cerrado = !abiertos;
        if (!abiertos)
            m_cerrados.insert(grupo.clave);
    }
    Coloca();
    m_vista.FilasCambiadas();
}

// A negative group means all rows that passed the filter. Rows of closed groups are counted in, as
// the stretch is taken from m_orden and not from what is shown.
QVariant GridModelController::GetSuma(int columna, int tipo, int grupo) const
{
    const int primera = grupo < 0 ? 0 : m_grupos.at(grupo).primera;
    const int cuantas = grupo < 0 ? m_orden.size() : m_grupos.at(grupo).cuantas;
    if (tipo == SummaryCount)
        return cuantas;
    // Group numbers last only until the next Agrupa, which empties m_totales for that reason.
    const QString clave = QStringLiteral("%1/%2/%3").arg(columna).arg(tipo).arg(grupo);
    const auto hecha = m_totales.constFind(clave);
    if (hecha != m_totales.constEnd())
        return *hecha;
    const QVector<QVariant> valores = m_valores.value(columna);
    QVariant total;
    // More digits than a double, which has to keep the cents of a long total.
    long double suma = 0;
    int numeros = 0;
    for (int i = primera; i < primera + cuantas && !valores.isEmpty(); ++i) {
        const QVariant valor = Propio(valores.at(m_orden.at(i)));
        if (EstaVacio(valor))
            continue;
        // One such value makes the total unknown, so it is returned in place of a partial sum.
        if (EsSinLeer(valor))
            return m_totales[clave] = valor;
        // Goes by Compara, so dates and texts have a minimum and maximum too. The first value that
        // isn't empty starts it.
        if (tipo == SummaryMinimum || tipo == SummaryMaximum) {
            const int orden = total.isValid() ? Compara(valor, total) : 0;
            if (!total.isValid() || (tipo == SummaryMinimum ? orden < 0 : orden > 0))
                total = valor;
        } else if (EsNumero(valor)) {
            suma += static_cast<long double>(valor.toDouble());
            ++numeros;
        }
    }
    // Without numbers a sum is 0, but an average stays invalid, which also avoids dividing by
    // zero.
    if (tipo == SummarySum)
        total = double(suma);
    else if (tipo == SummaryAverage && numeros)
        total = double(suma / numeros);
    m_totales.insert(clave, total);
    return total;
}

// The model has changed

void GridModelController::Olvida()
{
    // With no entries left, GetColumnasPorLeer lists all columns in use, and the next Asegura
    // reads them anew.
    m_valores.clear();
    // Until the work is done nothing may point into the old rows.
    m_orden.clear();
    m_filas.clear();
    m_grupos.clear();
    m_mostradas.clear();
    m_totales.clear();
    Pide(true);
}

void GridModelController::Cambiadas(int primera, int ultima)
{
    // Rows keep their places until somebody sorts again: they must not leave while they are being written.
    for (auto columna = m_valores.begin(); columna != m_valores.end(); ++columna)
        for (int i = primera; i <= qMin(ultima, columna->size() - 1); ++i)
            (*columna)[i] = m_vista.GetValor(i, columna.key());
    // Only the totals are worked out again; ranks, groups and m_orden stay as they were.
    m_totales.clear();
}

// Call it once the model has the rows, as their values are read here. A single row is put in its
// place; for several, or when work is due anyway, everything is sorted anew.
void GridModelController::Puestas(int primera, int cuantas)
{
    for (auto columna = m_valores.begin(); columna != m_valores.end(); ++columna) {
        columna->insert(qMin(primera, columna->size()), cuantas, QVariant());
        for (int i = 0; i < cuantas; ++i)
            (*columna)[primera + i] = m_vista.GetValor(primera + i, columna.key());
    }
    if (m_pedido || m_trabajando || cuantas > 1) {
        // Without this Asegura would return at once when several rows came and nothing else was
        // pending.
        m_pedido = true;
        Asegura();
        return;
    }
    // Makes room for the new number: with primera at 2, the order 3, 0, 2 becomes 4, 0, 3.
    for (int& fila : m_orden)
        fila += fila >= primera;
    PonEnSuSitio(primera);
    Recoloca();
}

void GridModelController::Quitadas(int primera, int cuantas)
{
    for (QVector<QVariant>& columna : m_valores)
        columna.remove(primera, qMin(cuantas, columna.size() - primera));
    if (m_pedido || m_trabajando) {
        m_pedido = true;
        Asegura();
        return;
    }
    // Ranks may now have gaps, which does no harm, since only their order is used.
    for (QVector<int>& rangos : m_rangos)
        rangos.remove(primera, qMin(cuantas, rangos.size() - primera));
    const auto quitada = [&](int fila) { return fila >= primera && fila < primera + cuantas; };
    // Removal comes before renumbering. With rows 1 and 2 gone, 3, 1, 0, 2 becomes 3, 0 and then
    // 1, 0; the other way round, old row 3 would be taken for a removed one.
    m_orden.erase(std::remove_if(m_orden.begin(), m_orden.end(), quitada), m_orden.end());
    for (int& fila : m_orden)
        fila -= fila >= primera ? cuantas : 0;
    Recoloca();
}

// Rebuilds what depends on m_orden, which must be final, along with the ranks. Nothing is read
// again, so no signals are sent.
void GridModelController::Recoloca()
{
    m_totales.clear();
    Agrupa();
    Coloca();
    m_vista.FilasCambiadas();
}

/// The place of a value among those of a sorted column; a new one moves those behind it.
static int PonRango(QVector<int>& rangos, const QVector<QVariant>& valores, const QVector<int>& filas,
                    const QVariant& valor)
{
    // One row stands for each rank, taken from the rows in m_orden alone, as the ranks of others
    // mean nothing. The new row must not be among them yet.
    QMap<int, int> filaDeRango;
    for (int fila : filas)
        filaDeRango.insert(rangos.at(fila), fila);
    const QList<int> ocupados = filaDeRango.keys();
    const auto donde = std::lower_bound(ocupados.cbegin(), ocupados.cend(), valor, [&](int rango, const QVariant& v) {
        return GridModelController::Compara(valores.at(filaDeRango.value(rango)), v) < 0;
    });
    if (donde == ocupados.cend())
        return ocupados.isEmpty() ? 0 : ocupados.last() + 1;
    // If 3 and 5 have the ranks 0 and 1, a new 5 shares rank 1. A new 4 takes rank 1 and moves 5
    // to 2, while a new 9 gets 2 above.
    const int rango = *donde;
    if (GridModelController::Compara(valores.at(filaDeRango.value(rango)), valor) != 0)
        for (int& otro : rangos)
            otro += otro >= rango;
    return rango;
}

// Expects the row's values in m_valores already, but the row neither in m_orden nor in m_rangos.
void GridModelController::PonEnSuSitio(int nueva)
{
    const QList<GridSortColumnRule> reglas = GetReglas();
    for (const GridSortColumnRule& regla : reglas) {
        QVector<int>& rangos = m_rangos[regla.columna];
        const QVector<QVariant> valores = ParaOrdenar(regla.columna);
        // The 0 only holds the place, so that ranks and model rows match; PonRango may move it,
        // and the next line overwrites it.
        rangos.insert(qMin(nueva, rangos.size()), 0);
        rangos[nueva] = PonRango(rangos, valores, m_orden, valores.at(nueva));
    }
    // Comes after the ranks, which need an entry even for a row that the filter keeps out.
    if (!m_muestraNuevas && !PasaFiltro(nueva))
        return;
    const auto antes = [&](int a, int b) {
        for (const GridSortColumnRule& regla : reglas) {
            const QVector<int>& rangos = m_rangos[regla.columna];
            if (rangos.at(a) != rangos.at(b))
                return (regla.orden == Qt::DescendingOrder) != (rangos.at(a) < rangos.at(b));
        }
        // Equal rows go by model row, as the stable sort in Ordena leaves them.
        return a < b;
    };
    m_orden.insert(std::upper_bound(m_orden.begin(), m_orden.end(), nueva, antes), nueva);
    QString clave;
    for (const GridTableColumn* columna : m_vista.GetColumnasDeGrupo()) {
        // Must build the same key as Agrupa. At each step it is the key of one group around the
        // row, from the outside in, and forgetting it opens that group.
        clave += QChar(0x1f) + TextoDe(m_valores.value(columna->index()).value(nueva)).toCaseFolded();
        if (m_muestraNuevas)
            m_cerrados.remove(clave);
    }
}

// Brings a hidden row into view, whether the filter or a closed group hides it. A row that the
// filter rejects stays until the next Ordena.
void GridModelController::Descubre(int filaDeModelo)
{
    Asegura();
    // A row number out of range gives 0 and so counts as shown; only -1 goes on.
    if (m_trabajando || m_mostradas.value(filaDeModelo, 0) >= 0)
        return;
    const QScopedValueRollback<bool> muestra(m_muestraNuevas, true);
    // The row leaves both the order and the ranks, because PonEnSuSitio inserts it as a new one.
    // If the filter had kept it out, there is nothing to remove from m_orden.
    m_orden.removeOne(filaDeModelo);
    for (QVector<int>& rangos : m_rangos)
        rangos.remove(filaDeModelo);
    PonEnSuSitio(filaDeModelo);
    Recoloca();
}

} // namespace Qtitan

#include "moc_GridModelController.cpp"
