/*
 * Saves the order, widths, fixed sides, groups, sums, sorting and filters of the columns as XML,
 * and puts them back. One element is written per column, in the order shown, so the order needs no
 * number of its own. Reading goes in two passes: the whole document is first parsed into a local
 * list, and the table is touched after it has proved well formed. Columns are matched by the key
 * of NombreDe(), so both directions depend on it.
 */
#include "basegui/grid/GridTableView.h"

#include <QXmlStreamReader>
#include <QXmlStreamWriter>

namespace Qtitan {

// The arrangement that people have given the columns, as it is saved.

static constexpr int versionDisposicion = 1;
static constexpr int anchoMaximo = 4000;

// The key of a column in the saved text. A column without a name goes by its index, so its saved
// settings go to whichever column has that number when they are read.
static QString NombreDe(const GridTableColumn& columna)
{
    return columna.GetNombre().isEmpty() ? QString::number(columna.index()) : QString::fromUtf8(columna.GetNombre());
}

void GridTableView::EscribeDisposicion(QXmlStreamWriter& xml) const
{
    xml.writeStartElement("rejilla");
    xml.writeAttribute("version", QString::number(versionDisposicion));
    const GridSortColumnRules reglas = m_control->sortRules();
    for (int n : m_ordenColumnas) {
        const GridTableColumn& columna = *getColumn(n);
        const auto pon = [&xml](const char* nombre, int valor) { xml.writeAttribute(nombre, QString::number(valor)); };
        xml.writeStartElement("columna");
        xml.writeAttribute("nombre", NombreDe(columna));
        pon("ancho", columna.width());
        pon("fija", columna.fixedKind());
        pon("grupo", columna.groupIndex());
        pon("pie", columna.footerSummary());
        pon("sumaGrupo", columna.defaultGroupSummary());
        for (int i = 0; i < reglas.count(); ++i)
            if (reglas.rule(i).column() == n) {
                pon("orden", i);
                pon("descendente", reglas.rule(i).order() == Qt::DescendingOrder);
            }
        for (int i = 0; i < filter()->conditionCount(); ++i) {
            const GridFilterValueCondition condicion = filter()->condition(i);
            if (condicion.column() != n)
                continue;
            pon("filtro", condicion.GetOperador());
            pon("tipoValor", int(condicion.GetValor().type()));
            xml.writeAttribute("valor", condicion.GetValor().toString());
        }
        xml.writeEndElement();
    }
    xml.writeEndElement();
}

bool GridTableView::LeeDisposicion(QXmlStreamReader& xml)
{
    struct Leida
    {
        int columna, ancho, fija, grupo, pie, sumaGrupo, orden, filtro, tipoValor;
        bool descendente;
        QString valor;
    };
    QHash<QString, int> nombres;
    for (const auto& columna : m_columnas)
        nombres.insert(NombreDe(*columna), columna->index());
    QList<Leida> leidas;
    if (!xml.readNextStartElement() || xml.name() != QLatin1String("rejilla") ||
        xml.attributes().value("version").toInt() != versionDisposicion)
        return false;
    while (xml.readNextStartElement()) {
        const QXmlStreamAttributes atributos = xml.attributes();
        const auto numero = [&atributos](const char* nombre, int minimo, int maximo) {
            // A number that is missing or unreadable becomes `minimo`, so the lower bound is also
            // the default: no `grupo` gives -1, while an `ancho` of 9000 gives 4000.
            bool bien = false;
            const int valor = atributos.value(QLatin1String(nombre)).toInt(&bien);
            return bien ? qBound(minimo, valor, maximo) : minimo;
        };
        // Columns that are gone are passed over.
        const QString nombre = atributos.value("nombre").toString();
        const int columna = nombres.value(nombre, -1);
        // Each name counts once: a second entry for the same column finds nothing and is passed
        // over, so no column stands twice in the order.
        nombres.remove(nombre);
        if (xml.name() == QLatin1String("columna") && columna >= 0)
            leidas.append({columna, numero("ancho", 12, anchoMaximo), numero("fija", FixedNone, FixedRight),
                           numero("grupo", -1, 99), numero("pie", 0, SummaryAverage),
                           numero("sumaGrupo", 0, SummaryAverage), numero("orden", -1, 99),
                           numero("filtro", -1, GridFilterValueCondition::NoVacio), numero("tipoValor", 0, 999),
                           numero("descendente", 0, 1) == 1, atributos.value("valor").toString()});
        xml.skipCurrentElement();
    }
    // What follows the root is read, too, since an error shows itself when the parser gets there,
    // and up to here nothing has been changed.
    while (!xml.atEnd())
        xml.readNext();
    if (xml.hasError())
        return false;

    // New columns keep their place as designed: after the one that stands before them there.
    QVector<int> orden;
    for (const Leida& leida : qAsConst(leidas))
        orden << leida.columna;
    // With columns 0 to 3 and a saved order 2, 0, column 1 goes behind 0 and then 3 behind 2: 2,
    // 3, 0, 1. Going upwards guarantees that n - 1 is already in the list.
    for (int n = 0; n < int(m_columnas.size()); ++n)
        if (!orden.contains(n))
            orden.insert(n ? orden.indexOf(n - 1) + 1 : 0, n);
    m_ordenColumnas = orden;
    // Sorted by priority, since the entries come in the order of the columns; of two with the same
    // priority the later one stays.
    QMap<int, GridSortColumnRule> reglas;
    filter()->clear();
    for (const Leida& leida : qAsConst(leidas)) {
        GridTableColumn& columna = *getColumn(leida.columna);
        columna.setWidth(leida.ancho);
        columna.setFixedKind(leida.fija);
        columna.setGroupIndex(leida.grupo);
        columna.setFooterSummary(leida.pie);
        columna.setDefaultGroupSummary(leida.sumaGrupo);
        if (leida.orden >= 0)
            reglas.insert(leida.orden, {leida.columna, leida.descendente ? Qt::DescendingOrder : Qt::AscendingOrder});
        if (leida.filtro >= 0) {
            QVariant valor = leida.valor;
            // Saved values are text; those of these types are turned back by the saved type
            // number, others stay text.
            const bool simple = leida.tipoValor == QVariant::Double || leida.tipoValor == QVariant::Bool ||
                                leida.tipoValor == QVariant::Date || leida.tipoValor == QVariant::Time ||
                                leida.tipoValor == QVariant::DateTime;
            if (simple)
                valor.convert(leida.tipoValor);
            filter()->Pon({leida.columna, GridFilterValueCondition::EOperador(leida.filtro), valor});
        }
    }
    GridSortColumnRules todas;
    for (const GridSortColumnRule& regla : qAsConst(reglas))
        todas.Pon(regla);
    m_control->setSortRules(todas);
    Recoloca();
    return true;
}

} // namespace Qtitan
