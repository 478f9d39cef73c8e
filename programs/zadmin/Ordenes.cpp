/*
 * Finds the function for the words of a command line, and offers what the orders share on a
 * console: aligned tables, questions and the entry of passwords. One table serves both the help
 * and the search, and the argument patterns written for people also tell how many arguments are
 * accepted. BuscaOrden checks that number and removes the name of the order, so the functions can
 * take their required arguments by position. Questions go to the error stream, which keeps them
 * out of redirected output.
 */
#include "programs/zadmin/Ordenes.h"

#include "programs/zadmin/Administracion.h"
#include "programs/zadmin/OrdenesCuentas.h"
#include "programs/zadmin/OrdenesSoluciones.h"
#include "programs/zadmin/OrdenesTareas.h"

#include <QCoreApplication>
#include <QTextStream>

#include <iostream>
#include <termios.h>
#include <unistd.h>

// Names and patterns are split at blanks, so a single argument cannot have a blank inside. The
// first entry that matches wins: a name of one word must not stand before a longer one that begins
// with the same word. The descriptions are only marked for translation here, and translated when
// the help is written.
static const Orden ordenes[] = {
    {"usuarios", "", QT_TRANSLATE_NOOP("zadmin", "Las cuentas, con sus grupos."), EnumeraUsuarios},
    {"usuario crea", "USUARIO [NOMBRE-COMPLETO]", QT_TRANSLATE_NOOP("zadmin", "Una cuenta nueva."), CreaUsuario},
    {"usuario borra", "USUARIO", QT_TRANSLATE_NOOP("zadmin", "Quita la cuenta."), BorraUsuario},
    {"usuario clave", "USUARIO", QT_TRANSLATE_NOOP("zadmin", "Le da otra contraseña."), CambiaClave},
    {"usuario desactiva", "USUARIO",
     QT_TRANSLATE_NOOP("zadmin", "Cierra sus sesiones, y no puede entrar hasta que se active."), DesactivaUsuario},
    {"usuario activa", "USUARIO", QT_TRANSLATE_NOOP("zadmin", "Puede entrar otra vez."), ActivaUsuario},
    {"administrador", "USUARIO si|no", QT_TRANSLATE_NOOP("zadmin", "Puede todo, o solo lo que sus grupos."),
     PonAdministrador},
    {"grupos", "", QT_TRANSLATE_NOOP("zadmin", "Los grupos de usuarios, con sus miembros."), EnumeraGrupos},
    {"grupo crea", "GRUPO", QT_TRANSLATE_NOOP("zadmin", "Un grupo nuevo, sin permisos."), CreaGrupo},
    {"grupo borra", "GRUPO", QT_TRANSLATE_NOOP("zadmin", "Quita el grupo, y a sus miembros lo que les permitía."),
     BorraGrupo},
    {"grupo mete", "GRUPO USUARIO", QT_TRANSLATE_NOOP("zadmin", "Hace miembro al usuario."), MeteEnGrupo},
    {"grupo saca", "GRUPO USUARIO", QT_TRANSLATE_NOOP("zadmin", "Deja de ser miembro."), SacaDeGrupo},
    {"permisos", "GRUPO", QT_TRANSLATE_NOOP("zadmin", "Lo que pueden hacer sus miembros."), EnumeraPermisos},
    {"permite", "GRUPO PERMISO [NOMBRE]", QT_TRANSLATE_NOOP("zadmin", "Da un permiso al grupo (véase abajo)."),
     DaPermiso},
    {"retira", "GRUPO PERMISO [NOMBRE]", QT_TRANSLATE_NOOP("zadmin", "Se lo quita."), RetiraPermiso},
    {"sesiones", "", QT_TRANSLATE_NOOP("zadmin", "Quién trabaja, desde dónde y desde cuándo."), EnumeraSesiones},
    {"expulsa", "USUARIO", QT_TRANSLATE_NOOP("zadmin", "Cierra sus sesiones. Puede volver a entrar."), Expulsa},
    {"soluciones", "", QT_TRANSLATE_NOOP("zadmin", "Las soluciones que hay, y si están instaladas."),
     EnumeraSoluciones},
    {"instala", "SOLUCION", QT_TRANSLATE_NOOP("zadmin", "Pone en marcha la versión que está guardada."),
     InstalaSolucion},
    {"desinstala", "SOLUCION",
     QT_TRANSLATE_NOOP("zadmin", "Deja de estar en marcha, y se borran sus registros. Pide su nombre otra vez."),
     DesinstalaSolucion},
    {"copias", "", QT_TRANSLATE_NOOP("zadmin", "Las copias que hay en las carpetas compartidas para ellas."),
     EnumeraCopias},
    {"copia", "ahora|HH:MM [CARPETA]",
     QT_TRANSLATE_NOOP("zadmin", "Copia todo, ahora o cada día a esa hora, en una carpeta compartida."), HazCopia},
    {"proceso", "HH:MM PROYECTO@PROCESO",
     QT_TRANSLATE_NOOP("zadmin", "El servidor lo ejecuta cada día a esa hora, con la cuenta de quien lo pide."),
     PlaneaProceso},
    {"tareas", "", QT_TRANSLATE_NOOP("zadmin", "Lo que hace el servidor por sí solo, y cuándo."), EnumeraTareas},
    {"tarea borra", "TAREA", QT_TRANSLATE_NOOP("zadmin", "Deja de hacerla."), BorraTarea},
};

// Orders and permissions are written as two tables, so each has column widths of its own.
QString GetAyudaOrdenes()
{
    QList<QStringList> filas;
    for (const Orden& orden : ordenes)
        filas << QStringList{
            QStringLiteral("  %1 %2").arg(QLatin1String(orden.nombre), QLatin1String(orden.argumentos)),
            tr(orden.descripcion)};
    QString texto;
    QTextStream salida(&texto);
    salida << tr("Órdenes:") << '\n';
    EscribeTabla(salida, filas);
    salida << '\n' << tr("Permisos:") << '\n';
    EscribeTabla(salida, GetAyudaPermisos());
    salida << '\n'
           << tr("Las contraseñas se piden en la terminal. Sin ella se leen de la entrada, una en cada línea.") << '\n';
    return texto;
}

// The result refers to the static table and stays valid. The words are changed only when the order
// is found and its arguments are right in number.
const Orden& BuscaOrden(QStringList& palabras)
{
    if (palabras.isEmpty())
        throw FalloAdmin{tr("Falta la orden. «zadmin --help» las explica todas")};
    for (const Orden& orden : ordenes) {
        const QStringList nombre = QString::fromLatin1(orden.nombre).split(QLatin1Char(' '));
        // Whole words are compared, so "copias" is not taken for "copia". With too few words mid()
        // gives a shorter list, and "usuario" alone matches nothing.
        if (palabras.mid(0, nombre.size()) != nombre)
            continue;
        const QStringList suyos = QString::fromLatin1(orden.argumentos).split(QLatin1Char(' '), Qt::SkipEmptyParts);
        // An argument is optional if it has a bracket: "GRUPO PERMISO [NOMBRE]" has three, one of
        // them optional, so two or three are accepted. An empty pattern gives an empty list, and
        // then none is.
        const int opcionales = suyos.filter(QStringLiteral("[")).size();
        const int dados = palabras.size() - nombre.size();
        // Once the name matches, a wrong number ends the search, and the message shows how this
        // order is written.
        if (dados < suyos.size() - opcionales || dados > suyos.size())
            throw FalloAdmin{tr("Se escribe así: zadmin %1 %2")
                                 .arg(QLatin1String(orden.nombre), QLatin1String(orden.argumentos))
                                 .trimmed()};
        palabras = palabras.mid(nombre.size());
        return orden;
    }
    throw FalloAdmin{
        tr("No hay una orden «%1». «zadmin --help» las explica todas").arg(palabras.join(QLatin1Char(' ')))};
}

// Goes over the rows twice, since a column's width is known only after its longest cell has been
// seen. Rows may differ in length.
void EscribeTabla(QTextStream& salida, const QList<QStringList>& filas)
{
    QList<int> anchos;
    for (const QStringList& fila : filas)
        for (int i = 0; i < fila.size(); ++i) {
            // The index grows by one, so a single new column is enough when a row is longer than
            // those before.
            if (i == anchos.size())
                anchos.append(0);
            anchos[i] = qMax(anchos.at(i), fila.at(i).size());
        }
    for (const QStringList& fila : filas) {
        QString linea;
        // Two blanks separate the columns: if the longest cell has 7 letters, all are filled up to
        // 9.
        for (int i = 0; i < fila.size(); ++i)
            linea += fila.at(i).leftJustified(anchos.at(i) + 2);
        // The last column was filled up too, and cells at the end may be empty.
        while (linea.endsWith(QLatin1Char(' ')))
            linea.chop(1);
        salida << linea << '\n';
    }
}

QString Pregunta(const QString& pregunta)
{
    // Asks only if somebody is there to read it. The temporary stream ends with its statement,
    // which writes the question out before the program waits. At the end of the input the answer
    // is empty.
    if (isatty(STDIN_FILENO))
        QTextStream(stderr) << pregunta;
    std::string linea;
    std::getline(std::cin, linea);
    return QString::fromLocal8Bit(linea.data(), int(linea.size()));
}

QString PidePassword(const QString& pregunta)
{
    termios antes;
    // Counts as a terminal only if its settings could be read, because they are needed to restore
    // it afterwards.
    const bool terminal = isatty(STDIN_FILENO) && !tcgetattr(STDIN_FILENO, &antes);
    if (terminal) {
        termios muda = antes;
        muda.c_lflag &= ~tcflag_t(ECHO);
        // TCSAFLUSH also discards what was typed before the echo was off.
        tcsetattr(STDIN_FILENO, TCSAFLUSH, &muda);
        QTextStream(stderr) << pregunta;
    }
    std::string linea;
    std::getline(std::cin, linea);
    if (terminal) {
        // Without this the terminal would go on hiding what is typed after the program ends. The
        // line break is written because that of the user was not shown either.
        tcsetattr(STDIN_FILENO, TCSAFLUSH, &antes);
        QTextStream(stderr) << '\n';
    }
    return QString::fromLocal8Bit(linea.data(), int(linea.size()));
}

QString PidePasswordNueva(const QString& deQuien)
{
    // Where people sign in, blanks around it are cut off.
    const QString password = PidePassword(tr("Contraseña nueva de %1: ").arg(deQuien)).trimmed();
    // Comes after the trimming, so a password of blanks alone is refused as well.
    if (password.isEmpty())
        throw FalloAdmin{tr("Una cuenta necesita una contraseña. No se ha cambiado nada")};
    // Only a terminal is asked twice. Input from elsewhere has one password in each line, and a
    // second reading would take the next one.
    if (isatty(STDIN_FILENO) && password != PidePassword(tr("Repita la contraseña: ")).trimmed())
        throw FalloAdmin{tr("Las dos contraseñas no son iguales. No se ha cambiado nada")};
    return password;
}
