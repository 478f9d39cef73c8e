#include "clientgui/grids/ZCRejillaModel.h"

#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/TextoVisible.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Columna.h"
#include "core/kinds/TablaEstatica.h"
#include "core/model/ZCImagen.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/FormatoNumero.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QElapsedTimer>
#include <QPointer>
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
        case Qt::DecorationRole:
            if (!columna.icono.formula.isEmpty())
                dato = GetValor(columna.icono, fila, c);
            break;
        case Qt::ToolTipRole:
            if (!columna.cuerpo.formula.isEmpty())
                dato = GetValor(columna.cuerpo, fila, c);
            // Always as plain text: HTML would load what it names, and a text may look like it without being any.
            if (dato.type() == QVariant::String && Qt::mightBeRichText(dato.toString())) {
                const bool enriquecido =
                    columna.cuerpo.campo && GetTipoCampoObjeto(columna.cuerpo.campo) == coTextoEnriquecido;
                dato = Qt::convertFromPlainText(
                    enriquecido ? QTextDocumentFragment::fromHtml(dato.toString()).toPlainText() : dato.toString());
            }
            break;
        case Qt::FontRole: dato = GetEstilo(fila, c).fuente; break;
        case Qt::ForegroundRole: dato = GetEstilo(fila, c).color; break;
        case Qt::BackgroundRole: dato = GetEstilo(fila, c).fondo; break;
        case RolExportar:
            if (ZCClientFicha* ficha = GetFichaAt(fila))
                dato = m_procesador->CalcularFormulaConFichaExterna(ficha, columna.cuerpo.formula).GetTexto();
            break;
        default: break;
        }
    });
    return dato;
}

bool ZCRejillaModel::Pide(ZCClientFicha& ficha, const ZCIdentificadorPrimario& indice, const QByteArray& clave,
                          int fila, int columna) const
{
    const QByteArray id = ficha.GetIDTabla().GetTexto().toLatin1() + '/' + indice.GetTexto().toLatin1() + '/' + clave;
    const auto pedida = m_pedidas.constFind(id);
    if (pedida == m_pedidas.constEnd())
        m_pedidas.insert(id, m_fallos);
    else if (*pedida != m_fallos)
        return false; // the reader has not found something since then: maybe this
    if (indice.IsEmpty())
        m_procesador->AddColaThreadLectorObjetos(&ficha, QString::fromLatin1(clave), fila, columna);
    else
        m_procesador->AddColaThreadLectorFichasVarias(&ficha, indice, clave, fila, columna);
    return true;
}

bool ZCRejillaModel::EstaAqui(const CaminoCampo& camino, int fila, int columna) const
{
    if (m_leyendoAparte)
        return true;
    const auto pide = [&](ZCClientFicha& ficha, const ZCIdentificadorPrimario& indice, const QByteArray& clave) {
        return Pide(ficha, indice, clave, fila, columna);
    };
    switch (camino.Mira(*m_fila.ficha, pide)) {
    case CaminoCampo::Listo: return true;
    case CaminoCampo::Falta: return false;
    case CaminoCampo::Server: break;
    }
    const QPair<zdir, int> celda(GetDir(fila), columna);
    if (!m_porLeer.contains(celda))
        m_porLeer.append(celda);
    m_leeAparte.start(0);
    return false;
}

QVariant ZCRejillaModel::GetValor(const ContenidoResuelto& contenido, int fila, int columna) const
{
    Fila& datos = GetFila(fila);
    if (!datos.leida)
        return datos.existe ? QVariant(enCamino) : QVariant();
    Celdilla& celdilla = datos.celdas[columna];
    const bool cuerpo = &contenido == &m_columnas.at(columna).cuerpo;
    const int parte = cuerpo ? Celdilla::Valor : Celdilla::Icono;
    QVariant& valor = cuerpo ? celdilla.valor : celdilla.icono;
    if (celdilla.hecho & parte)
        return valor;
    celdilla.hecho |= parte;
    const ColumnaResuelta& c = m_columnas.at(columna);
    if (EstaAqui(contenido.camino, fila, columna) && EstaAqui(c.prefijo.camino, fila, columna) &&
        EstaAqui(c.sufijo.camino, fila, columna) && EstaAqui(c.decimales.camino, fila, columna))
        valor = Lee(*m_fila.ficha, contenido, c);
    else if (contenido.campo && !contenido.especial && GetTipoCampoObjeto(contenido.campo) == coDibujo)
        valor = GetGestorRecursos()->GetIcono(moDibujo);
    else
        valor = enCamino;
    return valor;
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
        celdilla.estilo = &c.normal;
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
        const QScopedValueRollback<bool> aparte(m_leyendoAparte, true);
        Olvida();
        const ColumnaResuelta& c = m_columnas.at(columna);
        if (!icono || !c.icono.formula.isEmpty())
            valor = GetValor(icono ? c.icono : c.cuerpo, fila, columna);
    });
    Olvida();
    return valor;
}

void ZCRejillaModel::LeeAparte()
{
    // A few at a time: people go on working meanwhile.
    QElapsedTimer reloj;
    reloj.start();
    const QPointer<ZCRejillaModel> vive(this);
    while (vive && !m_porLeer.isEmpty() && reloj.elapsed() < 20) {
        const QPair<zdir, int> celda = m_porLeer.takeFirst();
        const int fila = m_procesador->GetTabladir().LocalizarDir(celda.first);
        if (fila < 0 && celda.first)
            continue;
        Puerta([&] {
            const QScopedValueRollback<bool> aparte(m_leyendoAparte, true);
            Olvida();
            const ColumnaResuelta& columna = m_columnas.at(celda.second);
            GetValor(columna.cuerpo, fila, celda.second);
            if (!columna.icono.formula.isEmpty())
                GetValor(columna.icono, fila, celda.second);
            GetEstilo(fila, celda.second);
            m_aparte.insert(celda, m_fila.celdas.at(celda.second));
        });
        if (vive)
            Repinta(fila, fila);
    }
    if (vive && !m_porLeer.isEmpty())
        m_leeAparte.start(0);
}

// Values

ZCDato ZCRejillaModel::Calcula(const ZCFormula& formula) const
{
    return m_fila.ficha->GetCalculador()->Calcular(formula);
}

QString ZCRejillaModel::Formatea(const ZCDecimal& numero, const ColumnaResuelta& columna, int decimales) const
{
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
    if (contenido.ruta.isEmpty()) {
        const ZCDato dato = Calcula(contenido.formula);
        return dato.GetNumero() ? Formatea(*dato.GetNumero(), columna, decimalesDeCalculo) : TextoVisible(dato);
    }
    int i = -1;
    auto* final = qobject_cast<ZCClientFicha*>(ficha.Sigue(contenido.ruta, i));
    const ZCDisenoTabla::Campo* campo = final ? final->GetRegistro()->GetDiseno().BuscaCampo(i) : nullptr;
    if (!campo)
        return QString();
    QString texto;
    if (contenido.especial) {
        final->GetCampo(i, texto);
        const ZCMapObjeto* tabla = GetEstibador()->GetObjeto(moTablaEstatica, campo->tablaEstatica);
        const ZCIdentificadorPrimario item(texto);
        if (contenido.especial == 1)
            return tabla ? GetNombreItemTablaEstatica(tabla, item) : QString();
        const ZCImagen* imagen = tabla ? GetImagenItemTablaEstatica(tabla, item) : nullptr;
        return imagen ? QVariant(QIcon(QPixmap::fromImage(imagen->GetImage()))) : QVariant();
    }
    if (campo->tipo == tcNumerico || campo->tipo == tcFormulaNumerica) {
        ZCDecimal numero;
        final->GetCampo(i, numero);
        return Formatea(numero, columna, campo->decimales);
    }
    if (campo->EsObjeto() && campo->objeto == coDibujo)
        return LeeDibujo(*final, campo->id);
    if (!campo->EsObjeto())
        return TextoVisible(*final, i);
    constexpr int maximo = 3000, maximoEnriquecido = 5000;
    final->GetCampo(i, texto);
    if (texto.size() > (campo->objeto == coTextoEnriquecido ? maximoEnriquecido : maximo))
        texto = texto.left(maximo) + tr("...");
    return texto;
}

QVariant ZCRejillaModel::LeeDibujo(ZCClientFicha& ficha, const ZCIdentificadorPrimario& campo) const
{
    // Contents never change under their key, and decoding them takes long.
    QString clave;
    ZCRegistro& registro = *ficha.GetRegistro();
    const bool editado = registro.GetCampoObjeto(campo) && registro.GetCampoObjeto(campo)->IsModified();
    if (!editado)
        ficha.GetSucursal()->LoadCampoObjetoFromCache(&registro, campo, clave);
    if (const QImage* imagen = m_imagenes.object(clave))
        return *imagen;
    if (!ficha.LoadCampoObjeto(campo))
        return QString();
    const QImage imagen = registro.GetCampoObjeto(campo)->GetImage();
    if (imagen.isNull())
        return QString();
    if (!clave.isEmpty())
        m_imagenes.insert(clave, new QImage(imagen), int(imagen.sizeInBytes() >> 10));
    return imagen;
}
