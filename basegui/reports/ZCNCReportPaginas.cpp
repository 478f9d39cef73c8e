/*
 * Lays out a report as pages of placed items, or fills a text template, from the rows of its data
 * sources. Prepara checks the definition and collects the formulas each source must deliver;
 * Recorre then walks the main source, its groups and the child sources, keeping the current rows
 * and running totals in m_fuentes and m_sumas. Compone turns its callbacks into bands through
 * PonBanda, which opens and closes pages, and ComponeTexto turns them into text. Errors are thrown
 * as QString and caught in those two. Pinta needs the pages that Compone has left.
 */
#include "basegui/reports/ZCNCReportPaginas.h"

#include "basegui/drawing/ZCDocumento.h"
#include "basegui/drawing/ZCDrawer.h"
#include "basegui/reports/NCReport.h"
#include "basegui/reports/ZCTextoImpreso.h"

#include <QAbstractItemModel>
#include <QAbstractTextDocumentLayout>
#include <QDateTime>
#include <QPageLayout>
#include <QPainter>
#include <QQueue>
#include <QSet>

#include <algorithm>
#include <cmath>
#include <numeric>
#include <utility>

// The numbers of pages are known when all are laid out; until then these stand for them.
constexpr QChar huecoPagina(0xE000);
constexpr QChar huecoPaginas(0xE001);

// Each source with children must have this column; RecorreHijas hands its value to the child
// source to say which record is meant.
static const char columnaDir[] = "dwDir";

namespace {
/// Ends the layout from any depth.
struct Cancelado
{
};
} // namespace

ZCNCReportPaginas::ZCNCReportPaginas(const NCReportDef& def, const FuenteInforme& fuente, const QLocale& idioma)
    : m_def(def), m_fuente(fuente), m_idioma(idioma)
{
}

// An inch is 25.4 mm, so 25.4 gives exactly dpi dots; sizes are rounded one by one.
int ZCNCReportPaginas::Dots(double mm) { return qRound(mm / 25.4 * dpi); }

QPageLayout ZCNCReportPaginas::GetPagina() const
{
    const QMarginsF& m = m_def.margenes;
    return {m_def.papel, m_def.apaisado ? QPageLayout::Landscape : QPageLayout::Portrait, m, QPageLayout::Millimeter};
}

// Data

void ZCNCReportPaginas::Prepara()
{
    m_fuentes.clear();
    for (const Datos& datos : m_def.datos) {
        Fuente fuente;
        fuente.datos = &datos;
        m_fuentes.append(fuente);
    }
    m_sumas.clear();
    // Filled before the texts are checked, because Conoce looks for the names of totals here.
    for (const NCReportDef::Total& total : m_def.totales)
        m_sumas.append({&total});
    // Notes a formula once for each source, so that Lee finds one column for it. Its place in the
    // list is also the place of its value in Fuente::fila.
    const auto usa = [this](const QString& datos, const QString& formula) {
        const Datos* cual = m_def.BuscaDatos(datos);
        for (Fuente& fuente : m_fuentes) {
            if (fuente.datos == cual && !fuente.formulas.contains(formula))
                fuente.formulas << formula;
        }
    };
    // A name that nobody knows stops the report here, before a row is read, with the place in the
    // definition where it was written.
    const auto usaTexto = [&](const QString& datos, const TextoConHuecos& texto, const NCReportDef::Lugar& escrito) {
        for (const TextoConHuecos::Pieza& pieza : texto.piezas) {
            if (pieza.que == TextoConHuecos::Pieza::Formula)
                usa(datos, pieza.texto);
            else if (pieza.que == TextoConHuecos::Pieza::Nombre && !Conoce(pieza.texto))
                throw NCReportDef::ErrorEn(escrito, tr("No se sabe qué es @%1").arg(pieza.texto));
        }
    };
    const auto usaBandas = [&](const QVector<Banda>& bandas) {
        for (const Banda& banda : bandas) {
            usaTexto(banda.datos, TextoConHuecos::DeFormula(banda.si), banda.escrito);
            for (const Item& item : banda.items) {
                usaTexto(item.datos, item.contenido, item.escrito);
                usaTexto(item.datos, TextoConHuecos::DeFormula(item.si), item.escrito);
            }
        }
    };
    for (const QVector<Banda>* bandas :
         {&m_def.cabecerasPagina, &m_def.cabeceras, &m_def.detalles, &m_def.pies, &m_def.piesPagina})
        usaBandas(*bandas);
    for (const NCReportDef::Grupo& grupo : m_def.grupos) {
        usaTexto({}, TextoConHuecos::DeFormula(grupo.por), grupo.escrito);
        usaBandas(grupo.cabeceras);
        usaBandas(grupo.pies);
    }
    for (const NCReportDef::Total& total : m_def.totales)
        usaTexto(total.datos, TextoConHuecos::DeFormula(total.de), total.escrito);
    // A row with children says which record it is.
    for (const Datos& datos : m_def.datos) {
        if (datos.padre.isEmpty())
            continue;
        // The part behind the bar names the process: "a|b" gives "b", while "a" gives nothing and
        // is refused. A child without a model is let through.
        if (!datos.modelo.isEmpty() && datos.modelo.section(QLatin1Char('|'), 1).isEmpty())
            throw NCReportDef::ErrorEn(datos.escrito,
                                       tr("<data> %1 no dice qué proceso busca sus registros").arg(datos.id));
        usa(datos.padre, QLatin1String(columnaDir));
    }
    m_paginas.clear();
    m_dibujos.clear();
    m_filasPuestas = QVector<Fila>(m_fuentes.size());
    m_sumasPuestas = m_sumas;
    m_abierta = false;
    m_cancelado = false;
}

/// The model of a source with a column for each formula; its rows are those of now.
static QAbstractItemModel* ConColumnas(QAbstractItemModel* modelo, const QStringList& formulas,
                                       QHash<QString, int>& columnas)
{
    if (!modelo)
        return nullptr;
    // Tells the model which formula belongs in each column. Reading the headers back afterwards
    // shows what it has accepted, and also finds columns that it names itself.
    for (int i = 0; i < formulas.size(); ++i)
        modelo->setHeaderData(i, Qt::Horizontal, formulas.at(i));
    columnas.clear();
    // Backwards, so that of two columns with one name the first wins: the insert for the lower
    // index comes last and replaces the other.
    for (int i = modelo->columnCount(); i-- > 0;)
        columnas.insert(modelo->headerData(i, Qt::Horizontal).toString(), i);
    return modelo;
}

/// A record of the list may have been deleted since: its row is disabled.
static bool EstaLaFila(const QAbstractItemModel& modelo, int fila)
{
    // Without columns the index would be invalid and have no flags, and the row would pass for a
    // deleted one.
    return modelo.columnCount() == 0 || modelo.flags(modelo.index(fila, 0)) & Qt::ItemIsEnabled;
}

void ZCNCReportPaginas::Lee(Fuente& fuente, int fila)
{
    // Copies the values out of the model, in the order of formulas, so they outlast a change of
    // the model. A formula without a column gives an invalid value, which prints as nothing.
    fuente.numero = fila + 1;
    fuente.fila.resize(fuente.formulas.size());
    for (int i = 0; i < fuente.formulas.size(); ++i) {
        const int columna = fuente.columnas.value(fuente.formulas.at(i), -1);
        fuente.fila[i] = columna < 0 ? QVariant() : fuente.modelo->index(fila, columna).data(Qt::EditRole);
    }
}

QString ZCNCReportPaginas::ClaveDeGrupo(const Fuente& fuente, int fila, const NCReportDef::Grupo& grupo)
{
    // Only a formula can be looked up in the model at the given row. Anything else is evaluated as
    // a text, which goes by the row that was read last.
    const TextoConHuecos por = TextoConHuecos::DeFormula(grupo.por);
    if (por.piezas.isEmpty() || por.piezas.first().que != TextoConHuecos::Pieza::Formula)
        return Texto(por, {});
    const QModelIndex celda = fuente.modelo->index(fila, fuente.columnas.value(por.piezas.first().texto, -1));
    const QVariant codigo = celda.data(NCReport::rolCodigo);
    // Two records that show the same text but carry different codes stay in different groups.
    return codigo.isValid() ? codigo.toString() : TextoDe(celda.data(Qt::EditRole));
}

/// Records of one group come together at the place of its first one, in the list as it is: it may be sorted by a name,
/// and grouped by a code.
QVector<int> ZCNCReportPaginas::GetOrden(Fuente& fuente)
{
    QVector<int> orden(fuente.filas);
    std::iota(orden.begin(), orden.end(), 0);
    if (m_def.grupos.isEmpty())
        return orden;
    // Each group by its outer one and its value, numbered as they come.
    QHash<QPair<int, QString>, int> grupos;
    std::vector<std::vector<int>> caminos(size_t(fuente.filas));
    for (int fila = 0; fila < fuente.filas; ++fila) {
        if (!m_fuente.sigue(fila, fuente.filas))
            throw Cancelado();
        // Example with two groups and the keys (X, p), (Y, p), (X, q): the rows get the paths 0 1,
        // 2 3 and 0 4. The p under Y is not the p under X, because the outer number is part of the
        // key. Sorted by path, the rows come as 0, 2, 1.
        int grupo = -1;
        for (const NCReportDef::Grupo& suyo : m_def.grupos) {
            const int nuevo = grupos.size();
            const QPair<int, QString> clave(grupo, ClaveDeGrupo(fuente, fila, suyo));
            const auto hallado = grupos.constFind(clave);
            grupo = hallado == grupos.cend() ? *grupos.insert(clave, nuevo) : *hallado;
            caminos[size_t(fila)].push_back(grupo);
        }
    }
    // Stable, so that rows of one group keep the order of the list.
    std::stable_sort(orden.begin(), orden.end(), [&](int a, int b) { return caminos[size_t(a)] < caminos[size_t(b)]; });
    return orden;
}

void ZCNCReportPaginas::Acumula(const QString& datos)
{
    const Datos* cual = m_def.BuscaDatos(datos);
    for (Suma& suma : m_sumas) {
        if (m_def.BuscaDatos(suma.total->datos) != cual)
            continue;
        // Only the first piece counts. The values 2, empty and 3 give a count of 2 and a sum of 5;
        // a text that is no number is counted but adds nothing.
        const TextoConHuecos de = TextoConHuecos::DeFormula(suma.total->de);
        const QVariant valor = de.piezas.isEmpty() ? QVariant() : Valor(de.piezas.first(), suma.total->datos);
        if (valor.isValid() && !valor.toString().isEmpty())
            ++suma.cuantos;
        bool bien = false;
        double numero = valor.toDouble(&bien);
        if (!bien)
            numero = m_idioma.toDouble(valor.toString(), &bien); // what a formula gives is a text
        if (bien && std::isfinite(numero))
            suma.suma += static_cast<long double>(numero);
    }
}

void ZCNCReportPaginas::Reinicia(const std::function<bool(const NCReportDef::Total&)>& cual)
{
    for (Suma& suma : m_sumas) {
        // The new vez lets AbrePagina see that this total has begun again since the last printed
        // band.
        if (cual(*suma.total))
            suma = {suma.total, suma.vez + 1};
    }
}

QString ZCNCReportPaginas::SinDatos(const Datos& datos)
{
    return NCReportDef::ErrorEn(datos.escrito, tr("No hay datos para %1").arg(datos.id));
}

void ZCNCReportPaginas::Recorre(const std::function<void(int, bool)>& grupo,
                                const std::function<void(const QString&)>& detalle)
{
    // The source without a parent drives the report; the definition has to hold one.
    Fuente* principal = nullptr;
    for (Fuente& fuente : m_fuentes) {
        if (fuente.datos->padre.isEmpty())
            principal = &fuente;
    }
    principal->modelo = ConColumnas(m_fuente.modelo(*principal->datos), principal->formulas, principal->columnas);
    if (!principal->modelo)
        throw SinDatos(*principal->datos);
    const int filas = principal->modelo->rowCount();
    const int grupos = m_def.grupos.size();
    const auto pon = [&grupo](int cual, bool cabecera) {
        if (grupo)
            grupo(cual, cabecera);
    };
    principal->filas = filas;
    // The text template passes no group callback and keeps the order of the model; orden is then
    // empty, and value(fila, fila) gives the row itself.
    const QVector<int> orden = grupo ? GetOrden(*principal) : QVector<int>();
    QVector<QString> valores(grupos);
    int puestas = 0;
    for (int fila = 0; fila < filas; ++fila) {
        if (!m_fuente.sigue(fila, filas))
            throw Cancelado();
        if (!EstaLaFila(*principal->modelo, orden.value(fila, fila))) {
            --principal->filas;
            continue;
        }
        const QVector<QVariant> anterior = principal->fila;
        Lee(*principal, orden.value(fila, fila));
        // Counts what is printed, in printed order, in place of the row of the model that Lee has
        // set.
        principal->numero = ++puestas;
        if (puestas == 1)
            pon(-1, true);
        QVector<QString> nuevos(grupos);
        for (int i = 0; i < grupos; ++i)
            nuevos[i] = ClaveDeGrupo(*principal, orden.value(fila, fila), m_def.grupos.at(i));
        // The outermost group that changes; inner ones end with it even when their own value is
        // the same. From (A, 1) to (A, 2) it is 1 and just the inner group changes; from (A, 1) to
        // (B, 1) it is 0 and both do. The first row leaves it at 0 and opens them all.
        int desde = 0;
        while (puestas > 1 && desde < grupos && nuevos.at(desde) == valores.at(desde))
            ++desde;
        if (puestas > 1 && desde < grupos) {
            // Footers see the row before.
            const QVector<QVariant> actual = std::exchange(principal->fila, anterior);
            --principal->numero;
            for (int i = grupos; i-- > desde;)
                pon(i, false);
            principal->fila = actual;
            ++principal->numero;
        }
        valores = nuevos;
        // The inner ones, too, before the outermost header begins a page.
        Reinicia([&](const NCReportDef::Total& total) {
            return !total.grupo.isEmpty() &&
                   std::any_of(m_def.grupos.cbegin() + desde, m_def.grupos.cend(),
                               [&](const NCReportDef::Grupo& grupo) { return grupo.id == total.grupo; });
        });
        for (int i = desde; i < grupos; ++i)
            pon(i, true);
        // Before the detail is printed, so that a total in a row includes that row.
        Acumula({});
        detalle({});
        RecorreHijas(principal->datos->id, detalle);
    }
    // The last groups are still open, unless there was no row at all.
    for (int i = grupos; puestas > 0 && i-- > 0;)
        pon(i, false);
}

// For the current row of the parent, asks each child source for its records and walks them, then
// goes on down to their own children. The parent's row must still be in its Fuente.
void ZCNCReportPaginas::RecorreHijas(const QString& padre, const std::function<void(const QString&)>& detalle)
{
    for (Fuente& hija : m_fuentes) {
        if (hija.datos->padre != padre)
            continue;
        const Fuente* de = nullptr;
        for (const Fuente& fuente : qAsConst(m_fuentes)) {
            if (fuente.datos->id == padre)
                de = &fuente;
        }
        m_fuente.pideHija(*hija.datos, de->fila.value(de->formulas.indexOf(QLatin1String(columnaDir))).toString());
        hija.modelo = ConColumnas(m_fuente.modelo(*hija.datos), hija.formulas, hija.columnas);
        if (!hija.modelo)
            throw SinDatos(*hija.datos);
        hija.filas = hija.modelo->rowCount();
        // All at once: another source may use the same model.
        QVector<QVector<QVariant>> filas;
        for (int i = 0; i < hija.filas; ++i) {
            if (!EstaLaFila(*hija.modelo, i))
                continue;
            Lee(hija, i);
            filas.append(hija.fila);
        }
        // Deleted rows are already left out, so row and rows count just what is printed.
        hija.filas = filas.size();
        const QString id = hija.datos->id;
        // Totals of a child start anew for each record of the parent; those of a group are
        // restarted in Recorre.
        Reinicia([&](const NCReportDef::Total& total) { return total.datos == id && total.grupo.isEmpty(); });
        for (int i = 0; i < filas.size(); ++i) {
            // Put back before the recursion, which takes the value of columnaDir from here.
            hija.fila = filas.at(i);
            hija.numero = i + 1;
            Acumula(id);
            detalle(id);
            RecorreHijas(id, detalle);
        }
    }
}

// Values

QString ZCNCReportPaginas::TextoDe(const QVariant& valor) const
{
    switch (int(valor.type())) {
    case QVariant::Double:
    case QMetaType::Float: {
        constexpr int decimales = 6;
        QLocale sinGrupos = m_idioma;
        sinGrupos.setNumberOptions(QLocale::OmitGroupSeparator);
        QString texto = sinGrupos.toString(valor.toDouble(), 'f', decimales);
        // With a decimal comma, 12.5 goes from 12,500000 to 12,5, and 100 from 100,000000 to
        // "100," before the separator is cut too. The separator stops the loop, so the zeros of a
        // whole number stay.
        while (texto.endsWith(QLatin1Char('0')))
            texto.chop(1);
        if (!texto.isEmpty() && !texto.at(texto.size() - 1).isDigit())
            texto.chop(1);
        return texto;
    }
    case QVariant::Date: return m_idioma.toString(valor.toDate(), QLocale::ShortFormat);
    case QVariant::Time: return m_idioma.toString(valor.toTime(), QLocale::ShortFormat);
    case QVariant::DateTime: return m_idioma.toString(valor.toDateTime(), QLocale::ShortFormat);
    default: return valor.toString();
    }
}

bool ZCNCReportPaginas::Conoce(const QString& nombre) const
{
    // Has to agree with Valor, which throws for a name that it does not find.
    static const QSet<QString> propios{"page", "pages", "row", "rows", "date", "time"};
    QVariant valor;
    return propios.contains(nombre) || m_fuente.valor(nombre, valor) ||
           std::any_of(m_sumas.cbegin(), m_sumas.cend(), [&](const Suma& s) { return s.total->nombre == nombre; });
}

QVariant ZCNCReportPaginas::Valor(const TextoConHuecos::Pieza& pieza, const QString& datos)
{
    const Datos* cual = m_def.BuscaDatos(datos);
    const Fuente* fuente = nullptr;
    for (const Fuente& una : qAsConst(m_fuentes)) {
        if (una.datos == cual)
            fuente = &una;
    }
    if (pieza.que == TextoConHuecos::Pieza::Texto)
        return pieza.texto;
    if (pieza.que == TextoConHuecos::Pieza::Formula)
        return fuente->fila.value(fuente->formulas.indexOf(pieza.texto));
    for (const Suma& suma : qAsConst(m_sumas)) {
        if (suma.total->nombre != pieza.texto)
            continue;
        if (suma.total->cuenta)
            return suma.cuantos;
        QLocale sinGrupos = m_idioma;
        sinGrupos.setNumberOptions(QLocale::OmitGroupSeparator);
        // With two decimals 0.125 becomes 12.5, then 13, then 0.13. The result is a text, since
        // TextoDe would strip the zeros that the decimals ask for: 5 has to stay 5.00.
        const long double unidad = std::pow(10.0L, suma.total->decimales);
        return sinGrupos.toString(double(std::round(suma.suma * unidad) / unidad), 'f', suma.total->decimales);
    }
    QVariant valor;
    if (pieza.texto == QLatin1String("page"))
        return QString(huecoPagina);
    if (pieza.texto == QLatin1String("pages"))
        return QString(huecoPaginas);
    if (pieza.texto == QLatin1String("row"))
        return fuente->numero;
    if (pieza.texto == QLatin1String("rows"))
        return fuente->filas;
    // Asked before date and time, so a source may give its own, but after the page and row names,
    // which it cannot replace.
    if (m_fuente.valor(pieza.texto, valor))
        return valor;
    if (pieza.texto == QLatin1String("date"))
        return QDate::currentDate();
    if (pieza.texto == QLatin1String("time"))
        return QTime::currentTime();
    throw tr("No se sabe qué es @%1").arg(pieza.texto);
}

QString ZCNCReportPaginas::Texto(const TextoConHuecos& texto, const QString& datos)
{
    QString lleno;
    for (const TextoConHuecos::Pieza& pieza : texto.piezas)
        lleno += TextoDe(Valor(pieza, datos));
    return lleno;
}

bool ZCNCReportPaginas::SeImprime(const QString& si, const QString& datos)
{
    if (si.isEmpty())
        return true;
    const QString valor = Texto(TextoConHuecos::DeFormula(si), datos);
    // A number 0.0 becomes the text 0 in TextoDe and so counts as no; a false does too.
    return !valor.isEmpty() && valor != QLatin1String("0") && valor != QLatin1String("false");
}

// Pages

QFont ZCNCReportPaginas::Letra(const NCReportDef& def, const Item& item)
{
    QFont letra;
    const QString& familia = item.letra.isEmpty() ? def.letra : item.letra;
    if (!familia.isEmpty())
        letra.setFamily(familia);
    // In dots of the layout, so that every output breaks its lines at the same words.
    letra.setPixelSize(qMax(1, qRound((item.puntos > 0 ? item.puntos : def.puntos) * dpi / 72)));
    letra.setBold(item.negrita);
    letra.setItalic(item.cursiva);
    // Hinting fits letters to the dots of a device and would change their widths, and with them
    // the line breaks.
    letra.setHintingPreference(QFont::PreferNoHinting);
    return letra;
}

static int BanderasDe(const NCReportDef::Item& item)
{
    // Measuring, cutting and painting plain text all take their flags from here; with different
    // ones their line numbers would not match.
    return item.alineacion | (item.crece || item.alineacion & Qt::AlignJustify ? Qt::TextWordWrap : Qt::TextSingleLine);
}

/// The size of a picture that keeps its own is meant for a screen.
static QImage EnPapel(const NCReportDef::Item& item, QImage imagen)
{
    // A picture 96 pixels wide then measures 96 / (96 / dpi) = dpi dots, an inch on paper.
    if (item.aspecto == ZCDrawer::Original)
        imagen.setDevicePixelRatio(96.0 / ZCNCReportPaginas::dpi);
    return imagen;
}

/// What rich text is laid out for.
static QImage Papel()
{
    QImage papel(1, 1, QImage::Format_RGB32);
    papel.setDotsPerMeterX(ZCNCReportPaginas::dotsPorMetro);
    papel.setDotsPerMeterY(ZCNCReportPaginas::dotsPorMetro);
    return papel;
}

/// The items of a band with what they say now. What grows moves what stands below.
std::vector<ZCNCReportPaginas::Puesto> ZCNCReportPaginas::Coloca(const Banda& banda, int& alto)
{
    std::vector<Puesto> puestos;
    alto = Dots(banda.alto);
    std::vector<std::pair<int, int>> crecidos; // below this line, so much
    for (const Item& item : banda.items) {
        if (!SeImprime(item.si, item.datos))
            continue;
        Puesto puesto;
        puesto.item = &item;
        puesto.lugar =
            QRect(Dots(item.lugar.x()), Dots(item.lugar.y()), Dots(item.lugar.width()), Dots(item.lugar.height()));
        // A picture of the definition is the same on each page, so it is prepared once and found
        // again by its item when painting.
        if (item.tipo == Item::Dibujo && !item.imagen.isNull()) {
            if (!m_dibujos.contains(&item))
                m_dibujos.insert(&item, DibujoDeInforme(EnPapel(item, item.imagen)));
        } else if (item.tipo == Item::Dibujo) {
            const QVariant valor =
                item.contenido.piezas.isEmpty() ? QVariant() : Valor(item.contenido.piezas.first(), item.datos);
            puesto.imagen = valor.value<QImage>();
        } else {
            puesto.texto = Texto(item.contenido, item.datos);
        }
        if (item.crece) {
            int falta = 0;
            if (item.enriquecido) {
                ZCDocumento documento;
                QImage papel = Papel();
                documento.Compone(puesto.texto, Letra(m_def, item), puesto.lugar.width(), &papel);
                falta = documento.GetAlto() - puesto.lugar.height();
            } else {
                falta =
                    ZCTextoImpreso(puesto.texto, Letra(m_def, item), puesto.lugar.width(), BanderasDe(item), nullptr)
                        .GetAlto() -
                    puesto.lugar.height();
            }
            if (falta > 0) {
                crecidos.emplace_back(puesto.lugar.bottom(), falta);
                puesto.lugar.setBottom(puesto.lugar.bottom() + falta);
            }
        }
        puestos.push_back(std::move(puesto));
    }
    if (crecidos.empty())
        return puestos;
    int mas = 0;
    // An item moves by the largest growth that ended above its designed top. If two side by side
    // end at 99 and grow by 40 and 10, one that starts at 120 moves by 40, not 50.
    for (Puesto& puesto : puestos) {
        const int arriba = Dots(puesto.item->lugar.y());
        int baja = 0;
        for (const auto& crecido : crecidos)
            baja = std::max(baja, crecido.first <= arriba ? crecido.second : 0);
        puesto.lugar.translate(0, baja);
    }
    for (const auto& crecido : crecidos)
        mas = std::max(mas, crecido.second);
    alto += mas;
    // A grown item that was moved as well may reach lower than that. QRect::bottom is the last
    // line inside, hence the 1.
    for (const Puesto& puesto : puestos)
        alto = std::max(alto, puesto.item->crece ? puesto.lugar.bottom() + 1 : 0);
    return puestos;
}

int ZCNCReportPaginas::Alto(const QVector<Banda>& bandas)
{
    // Goes by the designed heights, whatever the conditions say, since room for page footers is
    // kept before their contents are known. CierraPagina steps down by the same heights.
    int alto = 0;
    for (const Banda& banda : bandas)
        alto += Dots(banda.alto);
    return alto;
}

void ZCNCReportPaginas::AbrePagina()
{
    if (m_abierta)
        CierraPagina();
    constexpr size_t maximo = 100000;
    if (m_paginas.size() >= maximo)
        throw tr("El informe tiene demasiadas páginas");
    m_paginas.emplace_back();
    m_abierta = true;
    m_y = 0;
    m_libre = m_hoja.height() - Alto(m_def.piesPagina);
    // What has been added up on the pages before. The record that comes next may be in the totals already.
    QVector<Suma> sumas = m_sumasPuestas;
    // A total that began again after the last band goes back to its start: with 50 printed for a
    // group and the next one begun, a header on the new page does not show the 50 any more.
    for (int i = 0; i < sumas.size(); ++i) {
        if (sumas.at(i).vez != m_sumas.at(i).vez)
            sumas[i] = {sumas.at(i).total};
    }
    sumas.swap(m_sumas);
    for (const Banda& banda : m_def.cabecerasPagina) {
        if (!SeImprime(banda.si, banda.datos))
            continue;
        int alto = 0;
        for (Puesto& puesto : Coloca(banda, alto)) {
            puesto.lugar.translate(0, m_y);
            m_paginas.back().puestos.push_back(std::move(puesto));
        }
        m_y += alto;
        m_libre -= alto;
    }
    m_sumas = sumas;
    // Page headers do not count as contents; PonBanda uses this to avoid turning an empty page.
    m_vacia = true;
}

void ZCNCReportPaginas::Cambia(QVector<Fila>& filas)
{
    // A swap, so a second call with the same list restores the rows. An empty list changes
    // nothing.
    for (int i = 0; i < filas.size(); ++i) {
        m_fuentes[i].fila.swap(filas[i].valores);
        std::swap(m_fuentes[i].numero, filas[i].numero);
        std::swap(m_fuentes[i].filas, filas[i].filas);
    }
}

void ZCNCReportPaginas::CierraPagina()
{
    // Its footers see the last row that stands on it, and the totals with that, not the one that had no room.
    QVector<Fila> filas = m_vacia ? QVector<Fila>() : m_filasPuestas;
    QVector<Suma> sumas = m_sumasPuestas;
    Cambia(filas);
    sumas.swap(m_sumas);
    int y = m_hoja.height() - Alto(m_def.piesPagina);
    for (const Banda& banda : m_def.piesPagina) {
        int alto = 0;
        if (SeImprime(banda.si, banda.datos)) {
            for (Puesto& puesto : Coloca(banda, alto)) {
                puesto.lugar.translate(0, y);
                m_paginas.back().puestos.push_back(std::move(puesto));
            }
        }
        y += Dots(banda.alto);
    }
    Cambia(filas);
    m_sumas = sumas;
    m_abierta = false;
}

void ZCNCReportPaginas::PonBandas(const QVector<Banda>& bandas, const QVector<Suma>& sumas)
{
    for (const Banda& banda : bandas)
        PonBanda(banda, sumas);
}

TextoCortado ZCNCReportPaginas::Corta(const Puesto& puesto, int sitio, bool parteLineas) const
{
    const Item& item = *puesto.item;
    // The text is laid out anew with the same font, width and flags as in PintaItem, so that line
    // numbers mean the same in both.
    if (!item.enriquecido)
        return ZCTextoImpreso(puesto.texto, Letra(m_def, item), puesto.lugar.width(), BanderasDe(item), nullptr)
            .Corta(puesto.linea, sitio);
    ZCDocumento documento;
    QImage papel = Papel();
    documento.Compone(puesto.texto, Letra(m_def, item), puesto.lugar.width(), &papel);
    return documento.Corta(puesto.linea, sitio, parteLineas);
}

// sumas are the totals the band shows, which for a header may come from the first pass. Bands that
// do not fit move on to a new page or are cut across pages; at the end the rows and totals are
// kept for the page footer.
void ZCNCReportPaginas::PonBanda(const Banda& banda, QVector<Suma> sumas)
{
    m_sumas.swap(sumas); // pages go by those of the rows so far
    int alto = 0;
    const bool seImprime = SeImprime(banda.si, banda.datos);
    std::vector<Puesto> puestos = seImprime ? Coloca(banda, alto) : std::vector<Puesto>();
    m_sumas.swap(sumas);
    if (!seImprime)
        return;
    if (!m_abierta || (banda.paginaNueva && !m_vacia))
        AbrePagina();
    // One that is taller than the sheet has to be cut, as no page would take it whole.
    const bool seParte = banda.crece || alto > m_hoja.height();
    if (alto > m_libre && !seParte && !m_vacia)
        AbrePagina();
    // Each turn fills the rest of a page. With 300 free, a text from 200 to 680 in lines of 40
    // keeps two lines here; its other 400 are set at 300, sube becomes 300, and on the next page
    // they begin at 0.
    while (alto > m_libre) {
        // What stays, cut between two lines, and what goes on.
        std::vector<Puesto> resto;
        std::vector<Puesto> quedan;
        int sube = alto;
        for (Puesto& puesto : puestos) {
            if (puesto.lugar.bottom() < m_libre) {
                quedan.push_back(std::move(puesto));
                continue;
            }
            const Item& item = *puesto.item;
            const int sitio = m_libre - puesto.lugar.top();
            // Rich text goes on whole as long as a page has room for it.
            const bool seCorta = !item.enriquecido || (m_vacia && puesto.lugar.height() > m_libre);
            if (item.tipo == Item::Texto && seCorta && sitio > 0) {
                const TextoCortado texto = Corta(puesto, sitio, quedan.empty());
                if (texto.caben > 0) {
                    Puesto primera = puesto;
                    primera.lineas = texto.caben;
                    primera.lugar.setHeight(texto.alto);
                    quedan.push_back(std::move(primera));
                    puesto.linea += texto.caben;
                    if (texto.quedan <= 0)
                        continue;
                    puesto.lugar = QRect(puesto.lugar.left(), m_libre, puesto.lugar.width(), texto.altoResto);
                }
            }
            sube = std::min(sube, puesto.lugar.top());
            resto.push_back(std::move(puesto));
        }
        // Turning the page again would change nothing and go on without end, so the items are put
        // down although they stick out.
        if (quedan.empty() && m_vacia) {
            puestos = std::move(resto); // it has no room anywhere
            break;
        }
        for (Puesto& puesto : quedan) {
            puesto.lugar.translate(0, m_y);
            m_paginas.back().puestos.push_back(std::move(puesto));
        }
        AbrePagina();
        alto = 0;
        for (Puesto& puesto : resto) {
            // What is highest goes to the top of the new page, and the others keep their distance
            // to it.
            puesto.lugar.translate(0, -sube);
            alto = std::max(alto, puesto.lugar.bottom() + 1);
        }
        puestos = std::move(resto);
    }
    for (Puesto& puesto : puestos) {
        puesto.lugar.translate(0, m_y);
        m_paginas.back().puestos.push_back(std::move(puesto));
    }
    m_y += alto;
    m_libre -= alto;
    m_vacia = false;
    // For CierraPagina: the footer must show this state even after the next row has been read.
    for (int i = 0; i < m_fuentes.size(); ++i)
        m_filasPuestas[i] = {m_fuentes.at(i).fila, m_fuentes.at(i).numero, m_fuentes.at(i).filas};
    m_sumasPuestas = m_sumas;
}

// A header is printed before its rows are added up, so a total in one needs the first pass in
// Compone. Page headers are not looked at: AbrePagina gives them the totals so far.
bool ZCNCReportPaginas::SumaEnCabecera() const
{
    const auto suma = [this](const TextoConHuecos& texto) {
        return std::any_of(texto.piezas.begin(), texto.piezas.end(), [this](const TextoConHuecos::Pieza& pieza) {
            return pieza.que == TextoConHuecos::Pieza::Nombre &&
                   std::any_of(m_sumas.begin(), m_sumas.end(),
                               [&](const Suma& s) { return s.total->nombre == pieza.texto; });
        });
    };
    const auto suman = [&](const QVector<Banda>& bandas) {
        return std::any_of(bandas.begin(), bandas.end(), [&](const Banda& banda) {
            return suma(TextoConHuecos::DeFormula(banda.si)) ||
                   std::any_of(banda.items.begin(), banda.items.end(), [&](const Item& item) {
                       return suma(item.contenido) || suma(TextoConHuecos::DeFormula(item.si));
                   });
        });
    };
    return suman(m_def.cabeceras) ||
           std::any_of(m_def.grupos.begin(), m_def.grupos.end(),
                       [&](const NCReportDef::Grupo& grupo) { return suman(grupo.cabeceras); });
}

/// At the end, within what catches errors.
static void ExigeEntera(const FuenteInforme& fuente)
{
    if (fuente.entera && !fuente.entera())
        throw ZCNCReportPaginas::tr(
            "Hay datos que no se han podido leer, y sin ellos no se imprime ni se escribe nada");
}

QString ZCNCReportPaginas::Compone()
{
    try {
        Prepara();
        m_hoja = QRect(QPoint(), GetPagina().paintRectPixels(dpi).size());
        // Of the report, and of each group, in the order in which they end.
        std::vector<QQueue<QVector<Suma>>> totales(size_t(m_def.grupos.size()) + 1);
        // Totals for headers come from a first walk that prints nothing. Index 0 is the report and
        // i + 1 the group i. Groups of one level begin in the order in which they end: if two end
        // with 10 and 20, the first header takes 10 from the queue and the next one 20.
        if (SumaEnCabecera()) {
            Recorre(
                [&](int grupo, bool cabecera) {
                    if (!cabecera)
                        totales[size_t(grupo + 1)].enqueue(m_sumas);
                },
                [](const QString&) {});
            totales.front().enqueue(m_sumas);
            // The first walk has left its rows and totals behind; the second has to begin from
            // nothing.
            Prepara();
        }
        // Without a row no header is called for, and then there is no footer and no page either.
        bool empezado = false;
        const auto ponCabeceras = [&](int grupo, const QVector<Banda>& bandas) {
            QQueue<QVector<Suma>>& suyos = totales[size_t(grupo + 1)];
            // The queue is empty when there was no first pass; the totals so far will do, as no
            // header shows one.
            PonBandas(bandas, suyos.isEmpty() ? m_sumas : suyos.dequeue());
        };
        Recorre(
            [&](int grupo, bool cabecera) {
                if (grupo < 0) {
                    empezado = true;
                    ponCabeceras(grupo, m_def.cabeceras);
                    return;
                }
                const NCReportDef::Grupo& g = m_def.grupos.at(grupo);
                // Before the header, and not on a page that has nothing on it yet.
                if (cabecera && g.paginaNueva && m_abierta && !m_vacia)
                    AbrePagina();
                cabecera ? ponCabeceras(grupo, g.cabeceras) : PonBandas(g.pies, m_sumas);
            },
            [&](const QString& datos) {
                for (const Banda& banda : m_def.detalles) {
                    if (m_def.BuscaDatos(banda.datos) == m_def.BuscaDatos(datos))
                        PonBanda(banda, m_sumas);
                }
            });
        if (empezado)
            PonBandas(m_def.pies, m_sumas);
        m_sumasPuestas = m_sumas; // with the rows of which nothing is printed
        if (m_abierta)
            CierraPagina();
        ExigeEntera(m_fuente);
        return {};
    } catch (const QString& error) {
        // No half report: after an error or a cancel there are no pages. A cancel returns an empty
        // text, so callers must also ask EstaCancelado.
        m_paginas.clear();
        return error;
    } catch (const Cancelado&) {
        m_paginas.clear();
        m_cancelado = true;
        return {};
    }
}

QString ZCNCReportPaginas::ConPaginas(const QString& texto, int pagina) const
{
    // Page index 0 of 3 gives 1 and 3. Done when painting, since the number of pages is not known
    // before.
    QString lleno = texto;
    lleno.replace(huecoPagina, QString::number(pagina + 1));
    return lleno.replace(huecoPaginas, QString::number(GetNumeroPaginas()));
}

void ZCNCReportPaginas::Pinta(QPainter* pintor, int pagina) const
{
    if (pagina < 0 || pagina >= GetNumeroPaginas())
        return;
    for (const Puesto& puesto : m_paginas[size_t(pagina)].puestos) {
        const auto dibujo = m_dibujos.constFind(puesto.item);
        if (dibujo != m_dibujos.cend())
            dibujo->Pinta(pintor, puesto.lugar, puesto.item->aspecto);
        else
            PintaItem(pintor, m_def, *puesto.item, puesto.lugar, ConPaginas(puesto.texto, pagina), puesto.imagen,
                      puesto.linea, puesto.lineas);
    }
}

void ZCNCReportPaginas::PintaItem(QPainter* pintor, const NCReportDef& def, const Item& item, const QRect& lugar,
                                  const QString& texto, const QImage& suya, int linea, int lineas)
{
    pintor->setPen(item.color);
    switch (item.tipo) {
    case Item::Texto:
        if (item.fondo.isValid())
            pintor->fillRect(lugar, item.fondo);
        pintor->setFont(Letra(def, item));
        // Both ways begin at linea, so that the rest of a cut text goes on where the page before
        // has stopped.
        if (item.enriquecido)
            ZCDrawer::DrawTextDocument(pintor, texto, lugar, nullptr, linea);
        else
            ZCTextoImpreso(texto, Letra(def, item), lugar.width(), BanderasDe(item), nullptr)
                .Pinta(pintor, lugar, linea, lineas);
        break;
    case Item::Dibujo: {
        const QImage& imagen = item.imagen.isNull() ? suya : item.imagen;
        if (!imagen.isNull())
            ZCDrawer::DrawImage(pintor, lugar, item.aspecto, EnPapel(item, imagen));
        break;
    }
    case Item::CodigoBarras:
        pintor->setFont(Letra(def, item));
        // As wide on every device: here a dot is not the device's.
        ZCDrawer::DrawBarCode(pintor, item.clase, item.zoom * dpi / pintor->device()->logicalDpiX(), texto, lugar);
        break;
    case Item::Figura: ZCDrawer::DrawFigura(pintor, item.clase, lugar, item.color, item.fondo, Dots(item.linea)); break;
    }
}

// Text templates

QString ZCNCReportPaginas::ComponeTexto(const QString& plantilla, QString& texto)
{
    // Everything up to the first mark, or all of it, is the detail.
    struct Parte
    {
        QString texto;
        QMap<int, int> lineas; ///< of the template, by where they begin in `texto`
        TextoConHuecos huecos;
        int marca = 1; ///< its line
    };
    const auto errorEn = [](int linea, int columna, const QString& error) {
        return tr("Línea %1, columna %2 de la plantilla: %3").arg(linea).arg(columna).arg(error);
    };
    // Keyed by the mark itself; a mark that comes twice adds to the same part.
    QMap<QString, Parte> partes;
    QString parte = QStringLiteral("%detail");
    bool conMarcas = false;
    int numero = 0;
    for (int desde = 0, hasta = 0; desde < plantilla.size(); desde = hasta) {
        hasta = plantilla.indexOf(QLatin1Char('\n'), desde);
        hasta = hasta < 0 ? plantilla.size() : hasta + 1;
        ++numero;
        const QString linea = plantilla.mid(desde, hasta - desde);
        const QString marca = linea.trimmed();
        if (marca == QLatin1String("%header") || marca == QLatin1String("%footer") ||
            marca == QLatin1String("%detail") || marca.startsWith(QLatin1String("%detail "))) {
            if (!conMarcas && !partes.value(parte).texto.trimmed().isEmpty())
                return errorEn(numero, 1, tr("Hay texto delante de la primera marca"));
            conMarcas = true;
            // Brings several spaces down to one, so that section finds the id behind it.
            parte = marca.simplified();
            partes[parte].marca = numero;
        } else {
            Parte& suya = partes[parte];
            suya.lineas.insert(suya.texto.size(), numero);
            suya.texto += linea;
        }
    }
    try {
        Prepara();
        for (auto i = partes.begin(); i != partes.end(); ++i) {
            // Nothing for %header, %footer and a bare %detail, which go with the main source.
            const QString id = i.key().section(QLatin1Char(' '), 1);
            const Datos* cual = m_def.BuscaDatos(id);
            if (!cual)
                return errorEn(i->marca, 1, tr("%1 no está entre los datos del informe").arg(id));
            i->huecos = TextoConHuecos::De(i->texto);
            for (const TextoConHuecos::Pieza& pieza : qAsConst(i->huecos.piezas)) {
                if (pieza.que == TextoConHuecos::Pieza::Nombre && !Conoce(pieza.texto)) {
                    const auto linea = std::prev(i->lineas.upperBound(pieza.desde));
                    return errorEn(*linea, pieza.desde - linea.key() + 1, tr("No se sabe qué es @%1").arg(pieza.texto));
                }
                // Prepara knows just the formulas of the definition, and Recorre reads what is
                // noted here.
                for (Fuente& fuente : m_fuentes) {
                    if (fuente.datos == cual && pieza.que == TextoConHuecos::Pieza::Formula &&
                        !fuente.formulas.contains(pieza.texto))
                        fuente.formulas << pieza.texto;
                }
            }
        }
        QVector<Fila> primeras;
        Recorre({}, [&](const QString& datos) {
            // Filled at the first row and left alone later, when its size is already that of
            // m_fuentes.
            for (int i = primeras.size(); i < m_fuentes.size(); ++i)
                primeras.append({m_fuentes.at(i).fila, m_fuentes.at(i).numero, m_fuentes.at(i).filas});
            const Datos* cual = m_def.BuscaDatos(datos);
            for (auto i = partes.cbegin(); i != partes.cend(); ++i) {
                if (i.key().startsWith(QLatin1String("%detail")) &&
                    m_def.BuscaDatos(i.key().section(QLatin1Char(' '), 1)) == cual)
                    texto += Texto(i->huecos, datos);
            }
        });
        // Put after the walk, so it has the last row and the final totals, and it is there even
        // without rows.
        texto += Texto(partes.value(QStringLiteral("%footer")).huecos, {});
        // The header has the first row, and the sums of all.
        Cambia(primeras);
        if (!primeras.isEmpty())
            texto.prepend(Texto(partes.value(QStringLiteral("%header")).huecos, {}));
        ExigeEntera(m_fuente);
        return {};
    } catch (const QString& error) {
        // texto may hold a part by now; callers have to look at the error and at EstaCancelado
        // before they use it.
        return error;
    } catch (const Cancelado&) {
        m_cancelado = true;
        return {};
    }
}
