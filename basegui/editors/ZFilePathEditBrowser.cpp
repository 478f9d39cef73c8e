/*
 * A line for a path whose button opens one of three dialogs: for a folder, which goes first, for a
 * new file or for an existing one.
 */
#include "basegui/editors/ZFilePathEditBrowser.h"

#include "basegui/drawing/ZCIconos.h"
#include "basegui/editors/PideFicheroNuevo.h"

#include <QDir>
#include <QFileDialog>
#include <QRegularExpression>

ZFilePathEditBrowser::ZFilePathEditBrowser(QWidget* parent, bool guardar, bool directorio)
    : ZLineEditBrowser(parent, false), m_guardar(guardar), m_directorio(directorio)
{
    SetIcono(ZCIconos::Get(directorio ? ZCIconos::Carpeta : ZCIconos::Fichero));
}

void ZFilePathEditBrowser::onPressBrowser()
{
    const QString actual = text();
    QString elegido;
    if (m_directorio)
        elegido = QFileDialog::getExistingDirectory(this, tr("Elegir carpeta"), actual);
    else if (m_guardar)
        elegido = PideFicheroNuevo(this, tr("Elegir fichero"), actual, m_filtros,
                                   QRegularExpression(QStringLiteral("\\*\\.(\\w+)")).match(m_filtros).captured(1));
    else
        elegido = QFileDialog::getOpenFileName(this, tr("Elegir fichero"), actual, m_filtros);
    // Empty means cancelled. Qt gives paths with '/', so they are compared in native form, else
    // the same file would count as a change on Windows.
    if (!elegido.isEmpty() && QDir::toNativeSeparators(elegido) != actual)
        PonTextoElegido(QDir::toNativeSeparators(elegido));
}
