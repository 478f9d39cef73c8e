// zcaja FILE...: tells what box files hold. Without a file it makes a small data model, stores it as a box, and tells
// what comes back.
#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"

#include <QCoreApplication>
#include <QDataStream>
#include <QFile>
#include <QTextStream>

// Prints boxes as an indented tree, one line for each object. The bytes come from the files named
// as arguments or, without any, from CajaDeMuestra; either way they pass through the same loading,
// so the sample also tries out saving and reading back. Lista then goes down from the box through
// whatever each object contains. The exit code is the number of inputs that gave no box.
static QTextStream salida(stdout);

static void Lista(const ZCContenedorMapObjetos& contenedor, int nSangria)
{
    // Siblings come out grouped by type, in the order in which the container names its types.
    for (const EMITipoMapObjeto nTipo : contenedor.GetTiposSubcajas()) {
        QList<const ZCMapObjeto*> aObjetos;
        contenedor.GetObjetos(nTipo, aObjetos);
        for (const ZCMapObjeto* pObjeto : qAsConst(aObjetos)) {
            QString szTipo;
            pObjeto->GetMapInfoNombreSingular(szTipo);
            const QStringList aPartes{szTipo, pObjeto->GetIdentificador().GetTexto(), pObjeto->GetNombre()};
            // Only the joined text is trimmed, not the indentation: an object without a name
            // leaves no blank at the end of its line.
            salida << QString(nSangria, ' ') << aPartes.join(' ').trimmed() << '\n';
            // Each object is a container too. Tables of a box stand at 2 blanks, their fields at
            // 4; one without contents ends the recursion.
            Lista(*pObjeto, nSangria + 2);
        }
    }
}

static QByteArray CajaDeMuestra()
{
    ZCMapCajaDatos caja;
    caja.SetBloqueada(true);
    caja.GenerarID();
    caja.SetNombre(QStringLiteral("Ventas"));
    caja.SetVersion(QStringLiteral("1.0"));
    // Makes an object inside the container and returns it, so that fields can be put below a table
    // that has just been made.
    const auto Pon = [](ZCContenedorMapObjetos& contenedor, EMITipoMapObjeto nTipo, const char* pszID) {
        ZCMapObjeto* const pObjeto = contenedor.NewObjeto(nTipo);
        pObjeto->SetIdentificador(ZCIdentificadorPrimario(pszID), true);
        return pObjeto;
    };
    ZCMapObjeto* const pClientes = Pon(caja, moTabla, "CLIENTES");
    for (const char* pszCampo : {"CODIGO", "NOMBRE", "CIUDAD"})
        Pon(*pClientes, moCampo, pszCampo);
    ZCMapObjeto* const pPedidos = Pon(caja, moTabla, "PEDIDOS");
    for (const char* pszCampo : {"NUMERO", "FECHA", "CLIENTE", "TOTAL"})
        Pon(*pPedidos, moCampo, pszCampo);

    QByteArray datos;
    QDataStream s(&datos, QIODevice::WriteOnly);
    caja.SaveBinary(s);
    return datos;
}

int main(int argc, char* argv[])
{
    const QCoreApplication aplicacion(argc, argv);
    const QStringList aFicheros = aplicacion.arguments().mid(1);
    int nMalas = 0;
    const auto Cuenta = [&](const QString& szNombre, const QByteArray& datos) {
        // The box is not deleted here; CerrarAllCajas closes what has been loaded at the end of
        // the program.
        const ZCMapCaja* const pCaja = GetEstibador()->LoadCajaFromData(datos);
        if (!pCaja) {
            ++nMalas;
            salida << szNombre << QStringLiteral(": no es una caja, o está dañada\n");
            return;
        }
        QString szTitulo;
        pCaja->GetNombreAndVersion(szTitulo);
        salida << szNombre << ": " << szTitulo << ", " << datos.size() << " bytes\n";
        Lista(*pCaja, 2);
    };

    if (aFicheros.isEmpty())
        Cuenta(QStringLiteral("Caja de muestra"), CajaDeMuestra());
    for (const QString& szFichero : aFicheros) {
        QFile fichero(szFichero);
        // A file that cannot be opened goes on as an empty array, so that the loader judges it
        // like any other data and the remaining files still get their turn.
        Cuenta(szFichero, fichero.open(QIODevice::ReadOnly) ? fichero.readAll() : QByteArray());
    }
    GetEstibador()->CerrarAllCajas();
    return nMalas;
}
