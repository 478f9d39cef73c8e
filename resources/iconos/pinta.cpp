#include <QColor>
#include <QCoreApplication>
#include <QDir>
#include <QFile>
#include <QHash>
#include <QImage>
#include <QPainter>
#include <QRegularExpression>
#include <QSvgRenderer>
#include <QTextStream>

#include <cstdlib>

// Part of the build: draws the icons that the texts beside this file describe, writes the help pages of the object
// kinds and lists both as resources.
//     pinta FOLDER_OF_THE_TEXTS FOLDER_TO_WRITE

namespace {

QHash<QString, QString> colores;
QHash<QString, QString> signos;
QHash<QString, QString> cuerpos;

[[noreturn]] void Falla(const QString& que)
{
    QTextStream(stderr) << "pinta: " << que << '\n';
    std::exit(1);
}

QStringList Lineas(const QString& ruta)
{
    QFile fichero(ruta);
    if (!fichero.open(QIODevice::ReadOnly))
        Falla(ruta + ": " + fichero.errorString());
    QStringList lineas;
    for (const QString& linea : QString::fromUtf8(fichero.readAll()).split('\n'))
        if (!linea.trimmed().isEmpty() && !linea.startsWith('#'))
            lineas << linea.simplified();
    return lineas;
}

void Escribe(const QString& ruta, const QString& texto)
{
    QFile fichero(ruta);
    const QByteArray bytes = texto.toUtf8();
    if (!fichero.open(QIODevice::WriteOnly) || fichero.write(bytes) != bytes.size() || !fichero.flush())
        Falla(ruta + ": " + fichero.errorString());
}

QString Busca(const QHash<QString, QString>& tabla, const QString& nombre)
{
    if (!tabla.contains(nombre))
        Falla("unknown shape or colour: " + nombre);
    return tabla[nombre];
}

/// The color mixed with white.
QString Palido(const QString& color)
{
    const QColor c(color);
    const auto mezcla = [](int tono) { return 255 - (255 - tono) * 3 / 10; };
    return QColor(mezcla(c.red()), mezcla(c.green()), mezcla(c.blue())).name();
}

/// The SVG elements of a shape: words that say how to paint, each followed by path data.
QString Forma(QString texto, const QString& color, const QString& papel)
{
    static const QRegularExpression rectangulo("\\[([^,\\]]+),([^,\\]]+),([^,\\]]+),([^,\\]]+)\\]");
    static const QRegularExpression circulo("\\(([^,)]+),([^,)]+),([^,)]+)\\)");
    static const QRegularExpression tramo("(papel|tinte|lleno|trazo|blanco) ([^a-z]*(?:[a-z](?![a-z])[^a-z]*)*)");
    texto.replace(rectangulo, "M\\1 \\2h\\3v\\4h-\\3z");
    texto.replace(circulo, "M\\1 \\2m-\\3 0a\\3 \\3 0 0 0 \\3 \\3a\\3 \\3 0 0 0 \\3 -\\3"
                           "a\\3 \\3 0 0 0 -\\3 -\\3a\\3 \\3 0 0 0 -\\3 \\3z");
    QString svg;
    for (auto i = tramo.globalMatch(texto); i.hasNext();) {
        const QRegularExpressionMatch m = i.next();
        const QString como = m.captured(1);
        const QString relleno = como == "papel" || como == "blanco" ? papel
                                : como == "tinte"                   ? Palido(color)
                                : como == "lleno"                   ? color
                                                                    : QString("none");
        const QString linea = como == "papel" || como == "trazo" ? color : QString("none");
        svg += QString("<path d='%1' fill='%2' stroke='%3' stroke-width='1.1' fill-rule='evenodd'/>")
                   .arg(m.captured(2).trimmed(), relleno, linea);
    }
    return svg;
}

/// A sign makes room for the tile in the corner if there is one.
QString Pieza(const QString& pieza, const QString& color, bool conEsquina)
{
    const QString claro = "#ffffff";
    const QString signo = pieza.mid(1);
    const QString grande = "<g transform='%1'>%2</g>";
    switch (pieza[0].toLatin1()) {
    case '=':
        return QString("<rect x='.5' y='.5' width='15' height='15' rx='2.5' fill='%1'/>").arg(color) +
               grande.arg(conEsquina ? "translate(.4 .4) scale(1.2)" : "scale(2)",
                          Forma(Busca(signos, signo), claro, color));
    case ':':
        return QString("<rect x='4' y='.5' width='11.5' height='11.5' rx='2' fill='%1'/>"
                       "<rect x='.5' y='3.5' width='12' height='12' rx='2' fill='%2'/>")
                   .arg(Palido(color), color) +
               grande.arg("translate(.5 3.5) scale(1.5)", Forma(Busca(signos, signo), claro, color));
    case '+': {
        const QStringList partes = signo.split('/');
        return QString("<rect x='6.5' y='6.5' width='9.5' height='9.5' rx='2' fill='%1'/>")
                   .arg(Busca(colores, partes.value(1))) +
               grande.arg("translate(7.25 7.25)", Forma(Busca(signos, partes[0]), claro, color));
    }
    default: break;
    }
    if (cuerpos.contains(pieza))
        return Forma(cuerpos[pieza], color, "#fcfdff");
    if (pieza[0] != 'o')
        Falla("unknown shape: " + pieza);
    return QString("<circle cx='8' cy='8' r='7.7' fill='%1'/>").arg(color) +
           grande.arg("translate(1.6 1.6) scale(1.6)", Forma(Busca(signos, signo), claro, color));
}

/// `cuadricula` is the size of what the shapes were drawn for.
void Pinta(const QString& svg, const QSize& cuadricula, const QSize& tamano, const QString& ruta)
{
    QSvgRenderer dibujo(QString("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 %1 %2'>%3</svg>")
                            .arg(cuadricula.width())
                            .arg(cuadricula.height())
                            .arg(svg)
                            .toUtf8());
    QImage imagen(tamano, QImage::Format_ARGB32_Premultiplied);
    imagen.fill(Qt::transparent);
    QPainter pintor(&imagen);
    dibujo.render(&pintor);
    pintor.end();
    if (!dibujo.isValid() || !imagen.save(ruta))
        Falla("cannot write " + ruta);
}

// The second picture is the one that QIcon takes on screens of double density.
const std::pair<QString, int> densidades[] = {{"", 1}, {"@2x", 2}};

/// Draws the lines of cuadros.txt; the files, as resources.
QString PintaCuadros(const QString& origen, const QString& destino)
{
    QString recursos;
    const auto pinta = [&](const QString& nombre, const QSize& tamano, const QString& svg) {
        for (const auto& [densidad, veces] : densidades) {
            const QString fichero = nombre + densidad + ".png";
            Pinta(svg, tamano, tamano * veces, destino + fichero);
            recursos += "<file>" + fichero + "</file>\n";
        }
    };
    for (const QString& linea : Lineas(origen + "cuadros.txt")) {
        const QString nombre = linea.section(' ', 1, 1);
        const QSize tamano(linea.section(' ', 2, 2).toInt(), linea.section(' ', 3, 3).toInt());
        const QString color = Busca(colores, linea.section(' ', 4, 4));
        const QStringList formas = linea.split(' ').mid(5);
        if (linea.startsWith("cuadro ")) {
            pinta(nombre, tamano, Forma(formas.join(' '), color, "#fcfdff"));
            continue;
        }
        const QString marco =
            QString("papel [4.5,4.5,%1,%2] lleno [4.5,4.5,%1,5] ").arg(tamano.width() - 9).arg(tamano.height() - 9);
        for (int elegido = 0; elegido <= formas.size(); ++elegido) {
            QString dibujo = marco;
            for (int i = 0; i < formas.size(); ++i)
                dibujo += (i + 1 == elegido ? "lleno " : "tinte ") + formas[i] + ' ';
            pinta(elegido ? nombre + '-' + QString::number(elegido) : nombre, tamano, Forma(dibujo, color, "#fcfdff"));
        }
    }
    return recursos;
}

} // namespace

int main(int argc, char** argv)
{
    QCoreApplication programa(argc, argv);
    if (argc != 3)
        Falla("expected two folders");
    const QString origen = QString::fromLocal8Bit(argv[1]) + '/';
    const QString destino = QString::fromLocal8Bit(argv[2]) + '/';
    if (!QDir().mkpath(destino))
        Falla("cannot make " + destino);

    for (const QString& linea : Lineas(origen + "formas.txt")) {
        const QString clase = linea.section(' ', 0, 0);
        auto& tabla = clase == "color" ? colores : clase == "signo" ? signos : cuerpos;
        tabla[linea.section(' ', 1, 1)] = linea.section(' ', 2);
    }

    QString recursos = PintaCuadros(origen, destino);
    for (const QString& linea : Lineas(origen + "iconos.txt")) {
        const QStringList partes = linea.split(' ');
        const QString color = Busca(colores, partes.value(1));
        QString svg;
        for (const QString& pieza : partes.mid(2))
            svg += Pieza(pieza, color, partes.last().startsWith('+'));
        for (const auto& [sufijo, lado] : {std::pair("", 16), std::pair("_m", 24), std::pair("_g", 32)}) {
            for (const auto& [densidad, veces] : densidades) {
                const QString fichero = partes[0] + sufijo + densidad + ".png";
                Pinta(svg, QSize(16, 16), QSize(lado, lado) * veces, destino + fichero);
                recursos += "<file>" + fichero + "</file>\n";
            }
        }
        if (partes[0].startsWith("au_")) // accounts name their icon without an extension
            recursos += QString("<file alias='%1'>%1.png</file>\n").arg(partes[0]);
    }

    const QString pagina = "<!DOCTYPE html>\n<html lang=\"es\"><head><meta charset=\"utf-8\"><title>%1</title></head>\n"
                           "<body>\n%2</body></html>\n";
    QString indice = "<h1>Tipos de objetos</h1>\n";
    for (const QString& linea : Lineas(origen + "ayuda.txt")) {
        const QString nombre = linea.section(' ', 0, 0);
        const QString titulo = linea.section(' ', 1).section(": ", 0, 0).toHtmlEscaped();
        const QString texto = linea.section(": ", 1).toHtmlEscaped();
        const QString icono = "<img src=\"qrc:/Resources/" + nombre + "%1.png\" alt=\"\"> ";
        Escribe(destino + nombre + ".html",
                pagina.arg(titulo, "<h1>" + icono.arg("_g") + titulo + "</h1>\n<p>" + texto +
                                       "</p>\n<p><a href=\"maptipos.html\">Todos los tipos de objetos</a></p>\n"));
        recursos += "<file>" + nombre + ".html</file>\n";
        indice += "<p>" + icono.arg("") + "<a href=\"" + nombre + ".html\">" + titulo + "</a></p>\n";
    }
    Escribe(destino + "maptipos.html", pagina.arg("Tipos de objetos", indice));
    recursos += "<file>maptipos.html</file>\n";
    Escribe(destino + "iconos.qrc", "<RCC><qresource prefix=\"/Resources\">\n" + recursos + "</qresource></RCC>\n");
}
