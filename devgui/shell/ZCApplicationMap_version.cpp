/*
 * Compares the version of an end-user client with the one its server reports and, when they
 * differ, runs the updater that lies beside the program and waits for it to end. A missing
 * updater, a failed remote call or a version with unexpected characters lets the caller go on as
 * if the versions agreed. The login options are handed to the updater too, so they must have been
 * read before the check.
 */
#include "devgui/shell/ZCApplicationMap.h"

#include "basegui/app/ZCWaitCursor.h"
#include "core/protocol/RemotoRun.h"
#include "core/script/ZSysInfo.h"
#include "core/values/ZCDato.h"
#include "core/values/ZCIdentificadorPrimario.h"

#include <QCoreApplication>
#include <QFile>
#include <QProcess>
#include <QRegularExpression>

// An end-user client of another version than its server is brought up to date by a program of its own.

namespace {

/// Empty when no updater lies beside the program.
QString BuscaActualizador()
{
    QString carpeta = QCoreApplication::applicationDirPath();
    if (!carpeta.endsWith(QLatin1Char('/')))
        carpeta += QLatin1Char('/');
    for (const char* final : {"", ".exe", ".app", ".sh"}) {
        const QString ruta = carpeta + QLatin1String("Zintra-zUpdater/zUpdater") + QLatin1String(final);
        if (QFile::exists(ruta))
            return ruta;
    }
    return {};
}

/// The first two parts of a version decide.
bool EsMismaVersion(const QString& a, const QString& b)
{
    // The parts are compared as text and a missing one counts as empty: 7.2.1 and 7.2.9 are the
    // same, 7 and 7.1 are not.
    const QStringList partesA = a.split(QLatin1Char('.')), partesB = b.split(QLatin1Char('.'));
    return partesA.value(0) == partesB.value(0) && partesA.value(1) == partesB.value(1);
}

/// How the updater starts this program again.
QString LineaDeComandos()
{
    // The finished line is itself put between plain quotes by Opcion, so the quotes inside it are
    // written as entities and cannot end it early.
    static const QLatin1String comillas("&quot;");
    QString linea = QCoreApplication::applicationFilePath();
    const QStringList argumentos = QCoreApplication::arguments().mid(1);
    if (argumentos.isEmpty())
        return linea;
    linea = comillas + linea + comillas;
    for (const QString& argumento : argumentos) {
        // Only what follows the first equals sign is quoted, so a value may hold blanks and
        // further equals signs.
        const int igual = argumento.indexOf(QLatin1Char('='));
        if (!argumento.startsWith(QLatin1Char('/')))
            linea += QLatin1Char(' ') + argumento;
        else if (igual >= 0)
            linea += QLatin1Char(' ') + argumento.left(igual + 1) + comillas + argumento.mid(igual + 1) + comillas;
    }
    return linea;
}

QString Opcion(const char* nombre, const QString& valor)
{
    return QLatin1String(nombre) + QLatin1Char('"') + valor + QLatin1Char('"');
}

} // namespace

// False only when the updater ends with exit code 1, and the login dialog then quits the program.
bool ZCApplicationMap::CompruebaVersionExe(const QString& szServidor)
{
    // Asks by name whether the object is of that class or derived from it, which needs no header
    // of the class.
    if (!qt_metacast("ZCClientApplication"))
        return true;
    const QString actualizador = BuscaActualizador();
    if (actualizador.isEmpty())
        return true;

    const ZCWaitCursor espera;
    ZCDato resultado;
    unsigned short error = 0;
    if (!RemotoRunFuncionRemota(szServidor, ZCIdentificadorPrimario("ZSERVER"), ZCIdentificadorPrimario("VERSION"), {},
                                {}, {}, resultado, error))
        return true;
    // It goes on a command line.
    const QString version = resultado.GetTexto();
    static const QRegularExpression soloVersion(QStringLiteral("\\A[0-9.]*\\z"));
    ZSysInfo sistema;
    sistema.InitBasica();
    const QString propia = sistema.getZintraVersion();
    if (!soloVersion.match(version).hasMatch() || EsMismaVersion(propia, version))
        return true;

    QStringList argumentos = {
        Opcion("/dirInst=", QCoreApplication::applicationDirPath()),
        QLatin1String("/verInst=") + version,
        QLatin1String("/verPrev=") + propia,
        Opcion("/exeFin=", LineaDeComandos()),
        QStringLiteral("/confirm=S"),
        QStringLiteral("/accion=ca"),
    };
    // The count before the optional part: with six common options and a title there are seven, and
    // only then is the last option below added.
    const int comunes = argumentos.size();
    const std::pair<const char*, const QString&> aspecto[] = {{"/pTitle=", m_szLoginTitle},
                                                              {"/pImage=", m_szLoginImage},
                                                              {"/pImagePosition=", m_szLoginImagePosition},
                                                              {"/pIcon=", m_szLoginWindowIcon}};
    for (const auto& [opcion, valor] : aspecto) {
        // An option given as empty is not null, so it is passed on with nothing between its
        // quotes.
        if (!valor.isNull())
            argumentos.append(Opcion(opcion, valor));
    }
    if (argumentos.size() > comunes)
        argumentos.append(QStringLiteral("/atribCmd=cmd_noacc"));
    // This blocks until the updater ends. A failed start gives -2 and a crash -1, so both let the
    // login go on.
    return QProcess::execute(actualizador, argumentos) != 1;
}
