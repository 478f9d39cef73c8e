/*
 * Registers two windows of the report designer, one with a sample definition and one with a
 * damaged copy of it. Both go through abre, which writes the definition to a temporary folder and
 * lets a new dialog open it by path.
 */
#include "examples/ventanas/Ventanas.h"

#include "basegui/reports/designer/ZCNCReportDialogo.h"
#include "basegui/reports/designer/ZCNCReportLienzo.h"

#include <QFile>
#include <QTemporaryDir>

// The total and the group are tied by the id cliente, and the group footer prints the total by its
// name, SUMA; renaming one means renaming the other. The tag shape occurs once, and the damaged
// copy depends on it.
static const char informeDeMuestra[] = R"(<report version="1" title="Ventas por cliente" size="A4" points="9">
  <data id="lineas" model="ribera.zcd@LINEAS|"/>
  <total name="SUMA" of="#IMPORTE" group="cliente"/>
  <pageHeader height="18">
    <text w="120" h="8" points="16" bold="yes" color="#204080">Ventas por cliente</text>
    <text x="120" w="60" h="5" align="right">{{@date}}</text>
    <shape y="10" w="180" h="0.5" color="#204080"/>
  </pageHeader>
  <group id="cliente" by="#FACTURA.CLIENTE">
    <header height="8"><text w="120" h="6" points="11" bold="yes">{{#FACTURA.CLIENTE.NAME}}</text></header>
    <footer height="9"><text x="110" w="70" h="5" bold="yes" align="right">{{@SUMA}} €</text></footer>
  </group>
  <detail height="5">
    <text w="110" h="5" grow="yes">{{#CONCEPTO}}</text>
    <text x="120" w="60" h="5" align="right">{{#IMPORTE}}</text>
  </detail>
  <footer height="18"><barcode kind="Code128" w="50" h="14">VENTAS-2026</barcode></footer>
  <pageFooter height="8"><text w="180" h="5" align="right">Hoja {{@page}} de {{@pages}}</text></pageFooter>
</report>
)";

/// Where a company draws its own reports.
void VentanasInformesExternos(ListaVentanas& ventanas)
{
    // Static, so the folder and its files last until the program ends, and abre can use it without
    // a capture after this function has returned.
    static const QTemporaryDir carpeta;
    const auto abre = [](const char* nombre, const QByteArray& definicion) {
        // Opening for writing empties an existing file, so making the same window again starts
        // from a fresh definition. The two windows need different names to keep their files apart.
        QFile fichero(carpeta.filePath(QString::fromLatin1(nombre)));
        if (fichero.open(QIODevice::WriteOnly))
            fichero.write(definicion);
        // Closing flushes the buffered bytes to disk before the dialog reads the file by its path.
        fichero.close();
        auto* dialogo = new ZCNCReportDialogo;
        dialogo->Abre({fichero.fileName()});
        return dialogo;
    };
    ventanas += {QStringLiteral("informe_externo"), QStringLiteral("Diseñador de informes de la empresa"), [abre] {
                     ZCNCReportDialogo* dialogo = abre("ventas.xml", informeDeMuestra);
                     dialogo->findChild<ZCNCReportLienzo*>()->SeleccionaTodo();
                     // The leader is read after everything has been selected, and the selection is
                     // then narrowed to that element.
                     dialogo->GetDocumento()->SetSeleccion({dialogo->GetDocumento()->GetLider()});
                     return dialogo;
                 }};
    // The shape element closes itself, so changing its opening leaves well-formed XML in which
    // just the element's name is wrong.
    ventanas += {QStringLiteral("informe_externo_roto"), QStringLiteral("Diseñador de informes: definición estropeada"),
                 [abre] { return abre("rota.xml", QByteArray(informeDeMuestra).replace("<shape", "<forma")); }};
}
