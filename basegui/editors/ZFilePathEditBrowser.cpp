#include "basegui/editors/ZFilePathEditBrowser.h"

#include "basegui/drawing/ZCIconos.h"

#include <QDir>
#include <QFileDialog>

ZFilePathEditBrowser::ZFilePathEditBrowser(QWidget* pParent, bool bGuardar, bool bDirectorio)
    : ZLineEditBrowser(pParent, false), m_bGuardar(bGuardar), m_bDirectorio(bDirectorio)
{
    SetIcono(ZCIconos::Get(bDirectorio ? ZCIconos::Carpeta : ZCIconos::Fichero));
}

void ZFilePathEditBrowser::onPressBrowser()
{
    const QString szActual = text();
    QString szElegido;
    if (m_bDirectorio)
        szElegido = QFileDialog::getExistingDirectory(this, tr("Elegir carpeta"), szActual);
    else if (m_bGuardar)
        szElegido = QFileDialog::getSaveFileName(this, tr("Elegir fichero"), szActual, m_szFiltros);
    else
        szElegido = QFileDialog::getOpenFileName(this, tr("Elegir fichero"), szActual, m_szFiltros);
    if (!szElegido.isEmpty() && QDir::toNativeSeparators(szElegido) != szActual)
        PonTextoElegido(QDir::toNativeSeparators(szElegido));
}
