/*
 * Answers what a cell shows: text, icon, font, colours, tooltip and export value. data() sends the
 * roles for content and style to GetValor and GetEstilo, which take the row from GetFila, ask
 * EstaAqui whether the fields of a formula have come, and keep the outcome in the row's Celdilla.
 * Lee and Formatea make the value from the record. LeeCelda and LeeAparte go the same way with
 * m_leyendoAparte set, so that EstaAqui holds no reading back. The helpers work on m_fila, so
 * GetFila has to run before them.
 */
#include "clientgui/grids/ZCRejillaModel.h"

#include "clientgui/runner/FilaTecleada.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCModelXmlWriter.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ImagenVisible.h"
#include "clientgui/session/records/TextoVisible.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Columna.h"
#include "core/kinds/TablaEstructura.h"
#include "core/values/FormatoNumero.h"
#include "core/values/Lectura.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QScopedValueRollback>
#include <QTextDocument>
#include <QTextDocumentFragment>

// What a cell shows.

static const QString enCamino = QStringLiteral("...");

QVariant ZCRejillaModel::data(const QModelIndex& indice, int rol) const
{
    if (!indice.isValid() || indice.column() >= m_columnas.size())
        return {};
    const int fila = indice.row(), c = indice.column();
    const ColumnaResuelta& columna = m_columnas.at(c);
    QVariant dato;
    Puerta([&] {
        switch (rol) {
        case Qt::TextAlignmentRole: dato = columna.alineamiento; break;
        case Qt::DisplayRole: dato = GetValor(columna.cuerpo, fila, c); break;
        case Qt::AccessibleTextRole: dato = ComoSeLee(GetValor(columna.cuerpo, fila, c).toString(), c); break;
        case Qt::DecorationRole:
            if (!columna.icono.formula.isEmpty())
                dato = GetValor(columna.icono, fila, c);
            break;
        case Qt::ToolTipRole:
            if (!columna.cuerpo.formula.isEmpty())
                dato = GetValor(columna.cuerpo, fila, c);
            // Always as plain text: HTML would load what it names, and a text may look like it without being any.
            if (dato.type() == QVariant::String && Qt::mightBeRichText(dato.toString()))
                dato = Qt::convertFromPlainText(ComoSeLee(dato.toString(), c));
            break;
        case Qt::FontRole: dato = GetEstilo(fila, c).fuente; break;
        case Qt::ForegroundRole: dato = GetEstilo(fila, c).color; break;
        case Qt::BackgroundRole: dato = GetEstilo(fila, c).fondo; break;
        // The formula is calculated on the record itself, past the row's cache, so neither dots
        // nor the column's prefix, suffix and decimals get into an export.
        case RolExportar:
            if (ZCClientFicha* ficha = GetFichaAt(fila))
                dato = TextoExportado(m_procesador->CalcularFormulaConFichaExterna(ficha, columna.cuerpo.formula));
            break;
        default: break;
        }
    });
    return dato;
}

QString ZCRejillaModel::ComoSeLee(const QString& texto, int columna) const
{
    const ContenidoResuelto& cuerpo = m_columnas.at(columna).cuerpo;
    if (!cuerpo.campo || cuerpo.especial)
        return texto;
    // The length keeps a value on its way from being read as a yes: "0" gives No, another single
    // character gives Sí, and "..." stays as it is.
    if (GetTipoCampo(cuerpo.campo) == tcBooleano && texto.size() == 1)
        return texto == QLatin1String("0") ? tr("No") : tr("Sí");
    return GetTipoCampoObjeto(cuerpo.campo) == coTextoEnriquecido ? QTextDocumentFragment::fromHtml(texto).toPlainText()
                                                                  : texto;
}

bool ZCRejillaModel::EstaAqui(const CaminoCampo& camino, int fila, int columna) const
{
    // Needs the row in m_fila, whose record goes to the reader. With m_leyendoAparte set the
    // answer is yes without asking, and the caller reads at once.
    return m_leyendoAparte || m_lector.EstaAqui(camino, *m_fila.ficha, fila, columna);
}

/// A picture as such would take the place of the text.
static QVariant ComoIcono(const QVariant& valor)
{
    return valor.type() == QVariant::Image ? QIcon(QPixmap::fromImage(valor.value<QImage>())) : valor;
}

QVariant ZCRejillaModel::GetValor(const ContenidoResuelto& contenido, int fila, int columna) const
{
    Fila& datos = GetFila(fila);
    // A row on its way shows dots, one that does not exist stays empty.
    if (!datos.leida)
        return datos.existe ? QVariant(enCamino) : QVariant();
    Celdilla& celdilla = datos.celdas[columna];
    // The address tells body from icon, so callers must pass the object inside m_columnas itself.
    // A copy of the body would be taken for the icon.
    const bool cuerpo = &contenido == &m_columnas.at(columna).cuerpo;
    const int parte = cuerpo ? Celdilla::Valor : Celdilla::Icono;
    QVariant& valor = cuerpo ? celdilla.valor : celdilla.icono;
    if (celdilla.hecho & parte)
        return valor;
    // Marked before the reading, so that a failed one is not tried again by the next role that
    // asks for this cached row.
    celdilla.hecho |= parte;
    valor = enCamino; // also when the reading fails
    const ColumnaResuelta& c = m_columnas.at(columna);
    // Formatea calculates prefix, suffix and decimals too, so a cell waits for their fields as
    // well as its own. A drawing still on its way gets the icon of its kind instead of dots.
    if (EstaAqui(contenido.camino, fila, columna) && EstaAqui(c.prefijo.camino, fila, columna) &&
        EstaAqui(c.sufijo.camino, fila, columna) && EstaAqui(c.decimales.camino, fila, columna))
        valor = cuerpo ? Lee(*m_fila.ficha, contenido, c) : ComoIcono(Lee(*m_fila.ficha, contenido, c));
    else if (contenido.campo && !contenido.especial && GetTipoCampoObjeto(contenido.campo) == coDibujo)
        valor = GetGestorRecursos()->GetIcono(moDibujo);
    return valor;
}

QModelIndexList ZCRejillaModel::match(const QModelIndex& desde, int rol, const QVariant& valor, int cuantas,
                                      Qt::MatchFlags como) const
{
    const ContenidoResuelto* contenido = GetContenido(desde.column());
    // Nobody types a picture, with which many a list begins.
    if (contenido && contenido->campo && GetTipoCampo(contenido->campo) == tcObjeto &&
        GetTipoCampoObjeto(contenido->campo) == coDibujo && desde.column() + 1 < columnCount())
        return match(desde.sibling(desde.row(), desde.column() + 1), rol, valor, cuantas, como);
    const bool campo = contenido && !contenido->especial;
    const QModelIndexList halladas =
        FilaTecleada(*this, m_procesador, campo ? contenido->ruta : QString(),
                     ZCMapRejillaModel::match(desde, rol, valor, cuantas, como), desde, rol, valor, como);
    const ZCMapObjeto* tabla = m_procesador ? m_procesador->GetTabla() : nullptr;
    // With no hit in the column of the table's code, the search goes on in the column of its name.
    // The mask 15 leaves the kind of match and drops flags such as Qt::MatchWrap.
    if (!halladas.isEmpty() || (como & 15) != Qt::MatchStartsWith || !campo || !tabla || !contenido->campo ||
        contenido->campo != GetCampoCodigo(tabla))
        return halladas;
    // What no code begins with is a name. Who types on does so in its column.
    for (int i = 0; i < columnCount(); ++i)
        if (GetContenido(i)->campo && GetContenido(i)->campo == GetCampoNombre(tabla))
            return match(index(desde.row(), i), rol, valor, cuantas, como);
    return halladas;
}

const ColumnaResuelta::Estilo& ZCRejillaModel::GetEstilo(int fila, int columna) const
{
    const ColumnaResuelta& c = m_columnas.at(columna);
    Fila& datos = GetFila(fila);
    if (c.estilos.isEmpty() || !datos.leida)
        return c.normal;
    Celdilla& celdilla = datos.celdas[columna];
    if (!(celdilla.hecho & Celdilla::EstiloHecho)) {
        celdilla.hecho |= Celdilla::EstiloHecho;
        // This points into m_columnas, so the cell has to be forgotten before the columns are
        // rebuilt.
        celdilla.estilo = &c.normal;
        // The first style whose condition holds wins, and one without a formula holds at once.
        // Where the fields of a style are still on their way the search ends with the normal one,
        // so that a later style does not overrule one that is undecided.
        for (const ColumnaResuelta::Estilo& estilo : c.estilos) {
            if (!EstaAqui(estilo.camino, fila, columna))
                break;
            if (estilo.formula.isEmpty() || !Calcula(estilo.formula).GetValor().IsZero()) {
                celdilla.estilo = &estilo;
                break;
            }
        }
    }
    return *celdilla.estilo;
}

QVariant ZCRejillaModel::LeeCelda(int fila, int columna, bool icono) const
{
    QVariant valor;
    if (fila < 0 || fila >= rowCount() || !GetContenido(columna))
        return valor;
    Puerta([&] {
        const QScopedValueRollback<bool> aparte(m_leyendoAparte, true), enteros(m_textosEnteros, true);
        // Dots and shortened texts of a painting must not answer here, and the whole texts read
        // now must not stay for the next painting. Hence Olvida before and after.
        Olvida();
        const ColumnaResuelta& c = m_columnas.at(columna);
        if (!icono || !c.icono.formula.isEmpty())
            valor = GetValor(icono ? c.icono : c.cuerpo, fila, columna);
    });
    Olvida();
    return valor;
}

void ZCRejillaModel::LeeAparte(zdir dir, int columna)
{
    // 0 stands for the new record under edit, which has no place in the list yet.
    const int fila = dir ? m_procesador->GetTabladir().LocalizarDir(dir) : GetFilaEnEdicion();
    if (fila < 0)
        return;
    const QScopedValueRollback<bool> aparte(m_leyendoAparte, true);
    Olvida();
    const ColumnaResuelta& resuelta = m_columnas.at(columna);
    const Lectura lectura;
    // The body is read alone, so that Completa() judges it before icon and style are read.
    Puerta([&] { GetValor(resuelta.cuerpo, fila, columna); });
    if (!lectura.Completa()) // what could not be read is not empty
        m_fila.celdas[columna].valor =
            m_aparte.contains({dir, columna}) ? m_aparte.value({dir, columna}).valor : enCamino;
    Puerta([&] {
        if (!resuelta.icono.formula.isEmpty())
            GetValor(resuelta.icono, fila, columna);
        GetEstilo(fila, columna);
    });
    // Kept by record and not by row, so that it still fits when rows move.
    m_aparte.insert({dir, columna}, m_fila.celdas.at(columna));
    Olvida();
}

// Values

ZCDato ZCRejillaModel::Calcula(const ZCFormula& formula) const
{
    // The calculator is that of the record in m_fila, so the result depends on the row that
    // GetFila took last.
    return m_fila.ficha->GetCalculador()->Calcular(formula);
}

QString ZCRejillaModel::Formatea(const ZCDecimal& numero, const ColumnaResuelta& columna, int decimales) const
{
    // The column's formula wins over the number passed in. If FormatoNumero gives "12.50", a
    // prefix "~" and a suffix " kg" make it "~12.50 kg".
    if (!columna.decimales.formula.isEmpty())
        decimales = Calcula(columna.decimales.formula).GetValor().toInt32();
    QString texto = FormatoNumero(numero, columna.formato, decimales);
    if (!columna.prefijo.formula.isEmpty())
        texto.prepend(Calcula(columna.prefijo.formula).GetTexto());
    if (!columna.sufijo.formula.isEmpty())
        texto.append(Calcula(columna.sufijo.formula).GetTexto());
    return texto;
}

QVariant ZCRejillaModel::Lee(ZCClientFicha& ficha, const ContenidoResuelto& contenido,
                             const ColumnaResuelta& columna) const
{
    constexpr int decimalesDeCalculo = 6;
    // No path means a calculation and not a field. There is no field to tell the decimals then, so
    // Formatea gets six.
    if (contenido.ruta.isEmpty()) {
        const ZCDato dato = Calcula(contenido.formula);
        if (!FormateaExpresiones())
            return dato.GetTexto();
        return dato.GetNumero() ? Formatea(*dato.GetNumero(), columna, decimalesDeCalculo) : TextoVisible(dato);
    }
    int i = -1;
    // Sigue follows the path through the linked records and sets i to the field in the record
    // where it ends. Without such a record or field the cell is an empty text.
    auto* final = qobject_cast<ZCClientFicha*>(ficha.Sigue(contenido.ruta, i));
    const ZCDisenoTabla::Campo* campo = final ? final->GetRegistro()->GetDiseno().BuscaCampo(i) : nullptr;
    if (!campo)
        return QString();
    if (contenido.especial)
        return ComoIcono(LeeItem(*final, i, contenido.especial == 1));
    if (campo->tipo == tcNumerico || campo->tipo == tcFormulaNumerica) {
        ZCDecimal numero;
        final->GetCampo(i, numero);
        return Formatea(numero, columna, campo->decimales);
    }
    if (campo->EsObjeto() && campo->objeto == coDibujo) {
        const QImage imagen = m_lector.LeeDibujo(*final, campo->id);
        return imagen.isNull() ? QVariant(QString()) : imagen;
    }
    if (!campo->EsObjeto())
        return TextoVisible(*final, i);
    constexpr int maximo = 3000, maximoEnriquecido = 5000;
    QString texto;
    final->GetCampo(i, texto);
    // A plain text of 3001 characters is cut to 3000 and dots. An enriched one of 4000 stays
    // whole, and one of 5001 is cut to 3000 as well. LeeCelda lifts the limit through
    // m_textosEnteros.
    if (!m_textosEnteros && texto.size() > (campo->objeto == coTextoEnriquecido ? maximoEnriquecido : maximo))
        texto = texto.left(maximo) + tr("...");
    return texto;
}
