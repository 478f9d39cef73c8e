#include <QCoreApplication>
#include <QDir>
#include <QFile>
#include <QMap>
#include <QTextStream>

#include <cstdlib>

// Part of the build: makes the reference of the script classes from the texts beside this file, as pages and as lists
// for completion, and lists both as resources.
//     escribe FOLDER_OF_THE_TEXTS FOLDER_TO_WRITE
//
// A text has the name of its page. Its first line is "# " and the area, the second tells what it is about, and the
// third may be "hereda " and another page. Lines behind four blanks are a script that shows how such an object is made.
// After an empty line comes a line for each member: its signature, two blanks,
// and what it does. A further form of the same member follows without a text of its own.

namespace {

struct Miembro
{
    QString nombre;
    QStringList formas;
    QString texto;
};
struct Pagina
{
    QString area;
    QString frase;
    QString hereda;
    QString guion;
    QList<Miembro> miembros;
};
QMap<QString, Pagina> paginas;

/// In the order of the index.
const char* const areas[] = {"General",  "Ejecución", "Datos",     "Valores",  "Ficheros", "Red",
                             "Ventanas", "Vistas",    "Controles", "Proyecto", "Sistema",  "Servidor"};

[[noreturn]] void Falla(const QString& que)
{
    QTextStream(stderr) << "escribe: " << que << '\n';
    std::exit(1);
}

void Escribe(const QString& ruta, const QString& texto)
{
    QFile fichero(ruta);
    const QByteArray bytes = texto.toUtf8();
    if (!fichero.open(QIODevice::WriteOnly) || fichero.write(bytes) != bytes.size() || !fichero.flush())
        Falla(ruta + ": " + fichero.errorString());
}

/// What comes before its parameters, its type or its values.
QString NombreDe(QString forma)
{
    if (forma.startsWith("enum "))
        forma.remove(0, 5);
    int fin = 0;
    while (fin < forma.size() && forma[fin] != '(' && forma[fin] != ':')
        ++fin;
    return forma.left(fin);
}

/// The constants of a list of them.
QStringList ValoresDe(const QString& forma)
{
    return forma.startsWith("enum ") ? forma.section(": ", 1).split(", ") : QStringList();
}

Pagina Lee(const QString& ruta)
{
    QFile fichero(ruta);
    if (!fichero.open(QIODevice::ReadOnly))
        Falla(ruta + ": " + fichero.errorString());
    const QStringList lineas = QString::fromUtf8(fichero.readAll()).split('\n');
    Pagina pagina{lineas.value(0).mid(2), lineas.value(1), QString(), QString(), {}};
    int linea = 2;
    if (lineas.value(linea).startsWith("hereda "))
        pagina.hereda = lineas[linea++].mid(7);
    while (lineas.value(linea).startsWith("    "))
        pagina.guion += lineas[linea++].mid(4) + '\n';
    if (!lineas.value(0).startsWith("# ") || !lineas.value(linea).isEmpty())
        Falla(ruta + ": it does not begin as it should");
    for (++linea; linea < lineas.size(); ++linea) {
        if (lineas[linea].isEmpty())
            continue;
        const QString forma = lineas[linea].section("  ", 0, 0), texto = lineas[linea].section("  ", 1);
        const QString nombre = NombreDe(forma);
        if (pagina.miembros.isEmpty() || pagina.miembros.last().nombre != nombre)
            pagina.miembros += {nombre, {}, texto};
        pagina.miembros.last().formas += forma;
    }
    return pagina;
}

QString Enlace(const QString& pagina) { return QString("<a href=\"%1.html\">%1</a>").arg(pagina.toHtmlEscaped()); }

QString Html(const QString& titulo, const QString& cuerpo)
{
    return QString("<!DOCTYPE html>\n<html lang=\"es\"><head><meta charset=\"utf-8\"><title>%1</title>"
                   "<style>body{font-family:sans-serif;font-size:80%;margin:1em;color:#202428;background:#fff}h1{font-"
                   "size:140%}"
                   "h2{font-size:115%;margin:1.4em 0 .3em}a{color:#1558b0}dt{margin-top:.9em}"
                   "code{font-family:monospace;display:block}dd{margin:.2em 0 0 1.5em;color:#50565c}"
                   ".pie{margin-top:2em;font-size:90%}</style></head>\n<body>\n<h1>%1</h1>\n%2</body></html>\n")
        .arg(titulo.toHtmlEscaped(), cuerpo);
}

QString CuerpoDe(const QString& nombre, const Pagina& pagina)
{
    QString html = "<p>" + pagina.frase.toHtmlEscaped() + "</p>\n";
    if (!pagina.hereda.isEmpty())
        html += "<p>Tiene además todo lo de " + Enlace(pagina.hereda) + ".</p>\n";
    if (!pagina.guion.isEmpty())
        html += "<pre>" + pagina.guion.toHtmlEscaped() + "</pre>\n";
    html += "<dl>\n";
    for (const Miembro& miembro : pagina.miembros) {
        html += "<dt id=\"" + miembro.nombre + "\"><a name=\"" + miembro.nombre + "\"></a>";
        if (const QStringList valores = ValoresDe(miembro.formas.first()); !valores.isEmpty())
            html += QString("Se escriben con la clase delante: %1.%2").arg(nombre, valores.first());
        for (const QString& forma : miembro.formas)
            html += "<code>" + forma.toHtmlEscaped() + "</code>";
        html += "</dt><dd>" + miembro.texto.toHtmlEscaped() + "</dd>\n";
    }
    return html + "</dl>\n<p class=\"pie\"><a href=\"index.html\">Índice</a> · "
                  "<a href=\"indexList.html\">Todas las clases</a></p>\n";
}

/// The members of a page as they follow a name in a script, for an object with those that the page inherits.
QStringList Completa(const QString& nombre, const QString& clase)
{
    QStringList lineas;
    for (QString c = clase; paginas.contains(c); c = nombre == clase ? QString() : paginas[c].hereda)
        for (const Miembro& miembro : qAsConst(paginas[c].miembros))
            for (const QString& forma : miembro.formas) {
                if (forma.startsWith("enum ")) {
                    if (nombre != clase)
                        continue; // an object does not have them
                    for (const QString& valor : ValoresDe(forma))
                        lineas += nombre + "::" + valor;
                } else {
                    // Only the parameters: behind a type nothing is found.
                    const int fin = forma.lastIndexOf(')');
                    lineas += nombre + "::" + (fin < 0 ? miembro.nombre : forma.left(fin + 1));
                }
            }
    return lineas;
}

} // namespace

int main(int argc, char** argv)
{
    QCoreApplication programa(argc, argv);
    if (argc != 3)
        Falla("expected two folders");
    const QDir origen(QString::fromLocal8Bit(argv[1]));
    const QString destino = QString::fromLocal8Bit(argv[2]) + '/';
    if (!QDir().mkpath(destino))
        Falla("cannot make " + destino);
    for (const QString& fichero : origen.entryList({"*.txt"}, QDir::Files))
        paginas[fichero.chopped(4)] = Lee(origen.filePath(fichero));

    QString recursos, lista;
    QMap<QString, QString> deArea;
    QStringList completar;
    // Under this name one asks for what the sender of an event can do.
    recursos += "<file alias=\"QWidget.html\">Widget.html</file>\n";
    const auto escribe = [&](const QString& nombre, const QString& html) {
        Escribe(destino + nombre + ".html", html);
        recursos += "<file>" + nombre + ".html</file>\n";
    };
    for (auto p = paginas.cbegin(); p != paginas.cend(); ++p) {
        if (!p->hereda.isEmpty() && !paginas.contains(p->hereda))
            Falla(p.key() + " inherits " + p->hereda + ", which has no text");
        escribe(p.key(), Html(p.key(), CuerpoDe(p.key(), *p)));
        lista += "<p>" + Enlace(p.key()) + "</p>\n";
        deArea[p->area] += "<p>" + Enlace(p.key()) + ": " + p->frase.toHtmlEscaped() + "</p>\n";
        if (p.key().startsWith('Z') || p.key().startsWith('X'))
            completar += Completa(p.key(), p.key());
    }
    // The objects that a script finds are completed like their classes, functions by themselves.
    for (const Miembro& objeto : qAsConst(paginas["Objetos"].miembros))
        completar += Completa(objeto.nombre, objeto.formas.first().section(": ", 1));
    for (const Miembro& funcion : qAsConst(paginas["Funciones globales"].miembros))
        for (const QString& forma : funcion.formas)
            completar += forma.left(forma.lastIndexOf(')') + 1);

    QString indice = "<p><a href=\"indexList.html\">Todas las clases</a></p>\n";
    for (const char* area : areas)
        indice += "<h2>" + QString(area) + "</h2>\n" + deArea.take(area);
    if (!deArea.isEmpty())
        Falla("an area that the index does not have: " + deArea.firstKey());
    escribe("index", Html("Lo que conocen los scripts", indice));
    escribe("indexList", Html("Todas las clases", lista));

    completar.removeDuplicates();
    completar.sort();
    Escribe(destino + "js.api", completar.join('\n') + '\n');
    Escribe(destino + "qml.api", completar.join('\n') + "\nparent\n"); // else taken for the beginning of another word
    Escribe(destino + "referencia.qrc",
            "<RCC><qresource prefix=\"/Resources/ClasesDocHtml\">\n" + recursos +
                "</qresource><qresource prefix=\"/Resources\">\n<file>js.api</file>\n<file>qml.api</file>\n"
                "</qresource></RCC>\n");
}
